#include "gui/kit/cursor.h"
#include "gui/kit/application.h"
#include <QApplication>

static int NaszychKursorow = 0;  // on Qt's stack

void UstawKursor(const TKursor& kursor) {
    if (!JestAplikacjaOkien()) return;
    ++NaszychKursorow;
    QApplication::setOverrideCursor(std::visit([](const auto& dany) { return QCursor(dany); }, kursor));
}

void PrzywrocKursor() {
    if (!JestAplikacjaOkien() || NaszychKursorow == 0) return;
    --NaszychKursorow;
    QApplication::restoreOverrideCursor();
}

void OdswiezKursor() {
    if (JestAplikacjaOkien() && QApplication::overrideCursor())
        QApplication::changeOverrideCursor(QCursor(*QApplication::overrideCursor()));
}

void WykonajZKursorem(const std::function<void()>& procedura, const TKursor& kursor) {
    const TZKursorem naCzasPracy(kursor);
    procedura();
}
