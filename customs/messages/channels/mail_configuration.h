// The mail configuration of a user. It joins the private accounts and those that all share into one list, and
// chooses the account for a sending or a receiving.
#pragma once

#include "base/model/lists/text_list_field.h"
#include "customs/messages/channels/mail_accounts.h"

// An address that takes the place of a customs system's usual one.
class TAdresEmailSysCel : public TObiekt {
    KLASA(TAdresEmailSysCel, TObiekt);
    POLE(0, UzywajAdresEmail, TPoleBoolean, .etykieta = u"Używaj własnego adresu e-mail");
    POLE(1, AdresEmail, TPoleString, .etykieta = u"Adres e-mail");

    void Inicjuj(const QString& email, const QString& defEmail);
    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TAdresyEmailSysCel : public TObiekt {
    KLASA(TAdresyEmailSysCel, TObiekt);
    PODOBIEKT(0, EmailDoPUESC, TAdresEmailSysCel);
    PODOBIEKT(1, EmailDoEZalaczniki, TAdresEmailSysCel);
    PODOBIEKT(2, EmailDoBCP, TAdresEmailSysCel);
    PODOBIEKT(3, EmailDoPUESCv1, TAdresEmailSysCel);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TTrybPracySystemu : public TObiekt {
    KLASA(TTrybPracySystemu, TObiekt);
    POLE(0, System, TPoleSmallint);
    POLE(1, TrybPracy, TPoleSmallint);
};

class TTrybyPracySystemow : public TListaTyp<TTrybPracySystemu> {
    LISTA(TTrybyPracySystemow);
};

class TKonfNCTS : public TObiektITS {
    KLASA(TKonfNCTS, TObiektITS);
    PODOBIEKT(0, KontaEmail, TListaKonfEmail);
    PODOBIEKT(1, KontaEmailPryw, TKonfEmaili);
    POLE(2, EmailListowZNCTS, TPoleString, .etykieta = u"Wczytaj listy z kont");
    POLE(3, EmailListowZBachusa, TPoleString);
    POLE(4, NrKontaDoWysylki, TPoleByte);
    POLE(5, SprawdzajNCTSWTle, TPoleBoolean);
    POLE(6, CoIleSprawdzajNCTS, TPoleInteger);
    POLE(7, UzyjZewnKonta, TPoleBoolean);
    POLE(8, UzyjKontaWsp, TPoleBoolean, .etykieta = u"Użyj konta wspólnego");
    POLE(9, JestNowaObslugaKont, TPoleBoolean);
    POLE(10, UzyjZewnKontaWys, TPoleBoolean);
    PODOBIEKT(11, AdresyEmailSysCel, TAdresyEmailSysCel, .etykieta = u"Adresy e-mail systemów celnych");
    POLE(12, AdresEmailDoWysylki, TPoleString);
    POLE(13, KompresjaZIP, TPoleBoolean);
    PODOBIEKT(14, WysPrzezAdresyEmail, TPoleStrList);
    POLE(15, UzyjKontaPryw, TPoleBoolean);
    PODOBIEKT(16, TrybyPracySystemow, TTrybyPracySystemow);

    // Makes KontaEmail anew: copies of the private accounts, then of the shared ones. Both sets learn the joint
    // options.
    void AktualizujKontaEmail(TKonfEmaili& kontaEmailWsp);
    // Takes a choice made in KontaEmail back to the set that it concerns: the sending account, or which are
    // synchronised.
    void UstawKonta(
        bool wspolne, bool kontoDoWysylki, int nrKonta, TKonfEmaili& kontaEmail, TKonfEmaili& kontaEmailWsp);
    bool UstalKontoDoWysylki(int& nrKonta, bool& przezAdresyEmail, const TStringList* wysPrzezAdresyEmail) const;
    // For the configuration stored with a transmission: takes its account, with the secrets, from the user's.
    bool DajParZOpcjiProgramu(bool& przezAdresyEmail, const TKonfNCTS& konfNCTSUzyt, bool odb);

    int IleKontPryw() const;
    bool CzyUzycZewnKontaWys() const { return GetMaWartosc(nrUzyjZewnKontaWys) ? UzyjZewnKontaWys() : UzyjZewnKonta(); }
    bool CzyOdbieranieWTle() const;
    void UsunDaneWrazliwe();  // before it is stored with a transmission

private:
    void DolaczKonta(TKonfEmaili& zestaw);
    bool WezKontoDoOdbioru(const TKonfNCTS& uzytkownika);
    bool WezKontoDoWysylki(const TKonfNCTS& uzytkownika, bool& przezAdresyEmail);
};
