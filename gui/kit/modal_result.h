// How a dialog ended.
#pragma once

enum TModalResult {
    mrNone = 0,
    mrOk = 1,
    mrCancel = 2,
    mrAbort = 3,
    mrRetry = 4,
    mrIgnore = 5,
    mrYes = 6,
    mrNo = 7,
    mrAll = 12,
    mrNoToAll = 13,
    mrYesToAll = 14,
};
