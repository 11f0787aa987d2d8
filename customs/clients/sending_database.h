// The client of the host's database of sent and received customs messages. The host does the sending; how it went is
// told later, by the events of sending_events.h. A result of false also means that the host has not answered.
#pragma once

#include "customs/clients/sending_events.h"
#include "platform/database_part.h"

class TDaneSterOknaWysKom;
class TDeklSkrocUE;
class TIE07;
class TIE14;
class TIE141;
class TIE347;
class TIE44;
class TIE507;
class TOpcjeEksportuCeliny;
class TPowiadomUE;
class TPrzywozDeklSkroc;
class TSADUE;
class TVizovoListaWysylek;
class TVizovoWysylkaSAD;
class TWOU;
class TWysylkaIE007Ext;

class IWysylkiVizovo : public virtual IInterface {
public:
    static constexpr QUuid IID = "{7A41C9D3-52E8-4B06-9F1D-C38B6E20A574}"_guid;

    virtual void WyslijIE07(const TIE07& ie07) = 0;
    virtual void WyslijIE07Ext(const TWysylkaIE007Ext& wysylka) = 0;
    virtual void WyslijIE44(const TIE44& ie44) = 0;
    virtual void WyslijIE14(const TIE14& ie14) = 0;
    virtual void WyslijIE507(const TIE507& ie507) = 0;
    virtual void WyslijIE507WS(const TIE507& ie507) = 0;
    virtual void WyslijSADDoCelinyMailem(const TSADUE& sad) = 0;
    virtual void WyslijSADDoECSMailem(const TSADUE& sad) = 0;
    virtual void WyslijSADDoNCTSMailem(const TSADUE& sad) = 0;
    virtual void WyslijPowiadMailem(const TPowiadomUE& powiad) = 0;
    virtual bool WyslijICS_PDS(TPrzywozDeklSkroc& pds, TOpcjeEksportuCeliny& opcjeEksportu) = 0;
    virtual bool WyslijICS_PrzybTow(TIE347& ie347, TOpcjeEksportuCeliny& opcjeEksportu) = 0;
    // The host takes no requests for these two: nothing is sent, and the result is false.
    virtual bool WyslijDSMailem(const TDeklSkrocUE& ds, bool procAwar, bool czyPodpisElektr) = 0;
    virtual bool WyslijWOUMailem(const TWOU& wou, bool procAwar) = 0;

    // True when the host has answered and there is a list to take its answer.
    virtual bool ZnajdzWysylkiWgWarunkow(
        const QString& filtr, TVizovoListaWysylek* wysylki, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool ZnajdzWysylkiWgMRNiTypu(
        const QString& mrn, qint16 typ, TVizovoListaWysylek* wysylki, IQVDBConnection* transakcja = nullptr) = 0;
    // Afterwards the record holds what the host has stored.
    virtual bool ZapiszDoWysylekVizovo(TVizovoWysylkaSAD& wysylka, quint8 typPolaczenia, const QString& blad,
        bool zawszeWgHasz, bool aktualRozesl, IQVDBConnection* transakcja = nullptr) = 0;
    virtual QByteArray DajHTML(TVizovoWysylkaSAD& wysylka, QByteArray& zawartoscXML, bool& jestSzablon) = 0;
    virtual void PokazOknoKomunikatow(const TDaneSterOknaWysKom& daneSterOkna) = 0;
};

class TPlugBazaWysylekVizovo : public TPlugBazowyDB, public IWysylkiVizovo, public TZdarzeniaWysylek {
public:
    explicit TPlugBazaWysylekVizovo(const TTworzenie& tworzenie);

    void RejestrujMaski() override;
    int PrzetworzWiad(const TWiadomosc& wiadomosc) override;

    void WyslijIE141DoNCTS(const TIE141& ie141);
    void WyslijSADDoNCTSWS(const TSADUE& sad);
    void WyslijIE14WS(const TIE14& ie14);
    void UzupelnijOplatyZC299(TSADUE& sad);  // without an answer it stays as it is

    void WyslijIE07(const TIE07& ie07) override;
    void WyslijIE07Ext(const TWysylkaIE007Ext& wysylka) override;
    void WyslijIE44(const TIE44& ie44) override;
    void WyslijIE14(const TIE14& ie14) override;
    void WyslijIE507(const TIE507& ie507) override;
    void WyslijIE507WS(const TIE507& ie507) override;
    void WyslijSADDoCelinyMailem(const TSADUE& sad) override;
    void WyslijSADDoECSMailem(const TSADUE& sad) override;
    void WyslijSADDoNCTSMailem(const TSADUE& sad) override;
    void WyslijPowiadMailem(const TPowiadomUE& powiad) override;
    bool WyslijICS_PDS(TPrzywozDeklSkroc& pds, TOpcjeEksportuCeliny& opcjeEksportu) override;
    bool WyslijICS_PrzybTow(TIE347& ie347, TOpcjeEksportuCeliny& opcjeEksportu) override;
    bool WyslijDSMailem(const TDeklSkrocUE& ds, bool procAwar, bool czyPodpisElektr) override;
    bool WyslijWOUMailem(const TWOU& wou, bool procAwar) override;
    bool ZnajdzWysylkiWgWarunkow(
        const QString& filtr, TVizovoListaWysylek* wysylki, IQVDBConnection* transakcja = nullptr) override;
    bool ZnajdzWysylkiWgMRNiTypu(
        const QString& mrn, qint16 typ, TVizovoListaWysylek* wysylki, IQVDBConnection* transakcja = nullptr) override;
    bool ZapiszDoWysylekVizovo(TVizovoWysylkaSAD& wysylka, quint8 typPolaczenia, const QString& blad, bool zawszeWgHasz,
        bool aktualRozesl, IQVDBConnection* transakcja = nullptr) override;
    QByteArray DajHTML(TVizovoWysylkaSAD& wysylka, QByteArray& zawartoscXML, bool& jestSzablon) override;
    void PokazOknoKomunikatow(const TDaneSterOknaWysKom& daneSterOkna) override;
};
