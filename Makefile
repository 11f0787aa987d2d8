# Each command installs what is missing on a Debian 12, builds, and runs.
.PHONY: run window test test-threads bench gallery check analyze

CONFIGURE = cmake --log-level=WARNING -DWARNINGS_AS_ERRORS=$(if $(CI),ON,OFF) --preset
TIDY = run-clang-tidy -quiet -p build/tidy -extra-arg=-includecmake/precompiled.h
# Sources are checked in the batches that they are compiled in; a few are compiled alone.
LIBRARY_SOURCES = '^.*/build/tidy/(?!bench|host|testing).*(?<!_test)(?<!-pdf)\.dir/Unity/' '^(?!.*/(build|bench|host|testing)/).*(?<!_test)\.cpp$$'

# A working day, played by a small stand-in for the host application. `make run TRAFFIC=1` shows every message.
run:
	tools/install.sh
	$(CONFIGURE) release
	cmake --build --preset release --target host QVPlugZorvanMS
	build/release/host/host build/release/closer/QVPlugZorvanMS.so host/scripts/working_day.txt $(if $(TRAFFIC),--traffic) '-(KatalogDanych)$(CURDIR)/build/release/data'

# The stand-in with a main window, to try the plug-in as its users meet it. Records and settings stay between runs.
window:
	tools/install.sh
	$(CONFIGURE) release
	cmake --build --preset release --target host_window QVPlugZorvanMS
	build/release/host/host_window build/release/closer/QVPlugZorvanMS.so host/scripts '-(KatalogDanych)$(CURDIR)/build/release/window_data'

# All tests, under the address and undefined-behaviour checkers.
test:
	tools/install.sh
	$(CONFIGURE) debug
	cmake --build --preset debug
	ctest --preset debug

# All tests, under the thread checker.
test-threads:
	tools/install.sh
	$(CONFIGURE) thread
	cmake --build --preset thread
	ctest --preset thread

bench:
	tools/install.sh bench
	$(CONFIGURE) release
	cmake --build --preset release --target bench
	for program in build/release/bench/*_bench; do $$program || exit 1; done

# Pictures of all controls and windows, at 100%, at 200% and on a dark desktop, in build/debug/gallery/.
gallery: export TEST_QPA_PLATFORM = offscreen:configfile=testing/gallery/screen.json
gallery:
	tools/install.sh
	$(CONFIGURE) debug
	cmake --build --preset debug --target gallery
	for program in build/debug/testing/gallery_*; do \
	    $$program && QT_SCALE_FACTOR=2 $$program && TEST_DARK_DESKTOP=1 $$program || exit 1; done

# The form of the files, the direction of their includes, and what a second compiler finds in them.
check:
	tools/install.sh checks
	git ls-files '*.h' '*.cpp' | xargs clang-format --dry-run --Werror
	tools/check_rooms.py
	$(CONFIGURE) tidy
	$(TIDY) $(LIBRARY_SOURCES)
	run-clang-tidy -quiet -p build/tidy '/(host|QVPlugZorvanMS-pdf\.dir)/(?!.*_test\.dir).*(?<!_test)\.(cpp|cxx)$$'

# The checks that follow each path through the code. They take long, so CI leaves them out.
analyze:
	tools/install.sh checks
	$(CONFIGURE) tidy
	$(TIDY) -checks='-*,clang-analyzer-*,bugprone-*,-bugprone-easily-swappable-parameters,-bugprone-macro-parentheses,-bugprone-suspicious-missing-comma' $(LIBRARY_SOURCES)
