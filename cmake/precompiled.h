// What nearly every file includes and nobody here changes.
#include <QByteArray>
#include <QString>
#include <QUuid>
#include <algorithm>
#include <array>
#include <functional>
#include <memory>
#include <mutex>
#include <span>
#include <unordered_map>
#include <vector>
