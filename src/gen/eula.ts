/** What each page says of itself until the owner's texts take their place. */
const notes: Record<string, string> = {
  it: "Testo provvisorio: il contratto valido è quello che fornisce Quorvel.",
  de: "Platzhalter: Gültig ist der Vertrag, den Quorvel an dieser Stelle liefert.",
  ja: "これは仮の文章です。有効な契約書は Quorvel が提供します。",
  es: "Texto provisional: el contrato válido es el que proporciona Quorvel.",
  "zh-cn": "此为占位文本。有效的协议由 Quorvel 提供。",
  "zh-tw": "此為預留文字。有效的合約由 Quorvel 提供。",
  ru: "Временный текст: действующее соглашение предоставляет Quorvel.",
  nl: "Voorlopige tekst: de geldige overeenkomst wordt door Quorvel geleverd.",
  pl: "Tekst tymczasowy: obowiązującą umowę dostarcza Quorvel.",
  fr: "Texte provisoire : le contrat valable est celui que fournit Quorvel.",
  en: "Placeholder: the valid agreement is the one that Quorvel supplies.",
};

/**
 * The license agreement as a whole page, by the code of its language: placeholders for the owner's. Whoever finds no page under a
 * code shows the English one. The English wording counts: change it first, and the others after it.
 */
export const eula_text: Readonly<Record<string, string>> = {
  it: page("it", "Contratto di licenza con l'utente finale", [
    [
      "Accettazione",
      "Questo contratto vale tra te e Quorvel. Usando Quorvel Orvendel (“l'app”) lo accetti. Se non lo accetti, non usare l'app.",
    ],
    [
      "Licenza",
      "Quorvel ti concede il diritto di installare l'app sui tuoi dispositivi e di usarla per il tuo lavoro e per quello della tua organizzazione. Il diritto non è esclusivo e non può essere ceduto.",
    ],
    [
      "Che cosa non è permesso",
      "Non puoi vendere, noleggiare o prestare l'app, scomporla per scoprire come è fatta, né togliere gli avvisi sui diritti, salvo dove la legge te lo consente.",
    ],
    [
      "I tuoi dati",
      "Le mappe, i modelli, le foto e le note che apri o crei con l'app restano tuoi o di chi te li ha affidati. Spetta a te assicurarti di poterli usare.",
    ],
    [
      "Il tuo account",
      "Per una parte dell'app serve un account. Tieni per te la password: rispondi di ciò che viene fatto con il tuo account.",
    ],
    [
      "Privacy",
      "L'app può raccogliere dati anonimi su come viene usata. Puoi disattivare la raccolta nelle impostazioni. Che cosa avviene dei dati personali è scritto nella nostra informativa sulla privacy.",
    ],
    [
      "Software di altri",
      "Alcune parti dell'app provengono da altri e sono soggette alle loro licenze. L'app le elenca nelle note legali.",
    ],
    [
      "Sicurezza in cantiere",
      "Mappe, posizioni e misure possono essere incomplete o imprecise. Non affidarti mai alla sola app quando sono in gioco persone o beni, e fai attenzione a ciò che ti circonda mentre la usi.",
    ],
    [
      "Garanzia",
      "L'app è fornita così com'è. Nei limiti di legge, Quorvel non garantisce che sia priva di difetti né che sia adatta a uno scopo particolare.",
    ],
    [
      "Responsabilità",
      "Nei limiti di legge, Quorvel non risponde di danni indiretti, mancato guadagno o perdita di dati. Resta ferma la responsabilità che la legge non permette di escludere.",
    ],
    [
      "Durata",
      "Il contratto termina quando elimini l'app o ne violi le condizioni. In tal caso devi cancellare tutte le copie dell'app.",
    ],
    [
      "Altro",
      "Se una parte di questo contratto non è valida, il resto rimane in vigore. I diritti che la legge del tuo paese ti riconosce come consumatore non vengono toccati.",
    ],
  ]),

  de: page("de", "Endbenutzer-Lizenzvertrag", [
    [
      "Annahme",
      "Dieser Vertrag gilt zwischen Ihnen und Quorvel. Wenn Sie Quorvel Orvendel („die App“) benutzen, nehmen Sie ihn an. Wenn Sie ihn nicht annehmen, benutzen Sie die App nicht.",
    ],
    [
      "Lizenz",
      "Quorvel gibt Ihnen das Recht, die App auf Ihren Geräten zu installieren und sie für Ihre eigene Arbeit und die Ihrer Organisation zu benutzen. Das Recht ist nicht ausschließlich und kann nicht übertragen werden.",
    ],
    [
      "Was nicht erlaubt ist",
      "Sie dürfen die App nicht verkaufen, vermieten oder verleihen, nicht zerlegen, um herauszufinden, wie sie gebaut ist, und keine Hinweise auf Rechte entfernen, außer wo das Gesetz es Ihnen gestattet.",
    ],
    [
      "Ihre Daten",
      "Karten, Modelle, Fotos und Notizen, die Sie mit der App öffnen oder anlegen, gehören weiterhin Ihnen oder denen, die sie Ihnen überlassen haben. Sie sorgen dafür, dass Sie sie benutzen dürfen.",
    ],
    [
      "Ihr Konto",
      "Für einen Teil der App brauchen Sie ein Konto. Behalten Sie Ihr Passwort für sich: Sie sind verantwortlich für das, was mit Ihrem Konto geschieht.",
    ],
    [
      "Datenschutz",
      "Die App kann anonyme Daten darüber sammeln, wie sie benutzt wird. In den Einstellungen können Sie das ausschalten. Was mit persönlichen Daten geschieht, steht in unserer Datenschutzerklärung.",
    ],
    [
      "Software von anderen",
      "Teile der App stammen von anderen und unterliegen deren Lizenzen. Die App führt sie in den rechtlichen Hinweisen auf.",
    ],
    [
      "Sicherheit vor Ort",
      "Karten, Standorte und Maße können unvollständig oder ungenau sein. Verlassen Sie sich nie auf die App allein, wo Menschen oder Sachen zu Schaden kommen könnten, und achten Sie beim Benutzen auf Ihre Umgebung.",
    ],
    [
      "Gewährleistung",
      "Die App wird so zur Verfügung gestellt, wie sie ist. Soweit das Gesetz es erlaubt, übernimmt Quorvel keine Gewähr dafür, dass sie fehlerfrei oder für einen bestimmten Zweck geeignet ist.",
    ],
    [
      "Haftung",
      "Soweit das Gesetz es erlaubt, haftet Quorvel nicht für mittelbare Schäden, entgangenen Gewinn oder verlorene Daten. Eine Haftung, die das Gesetz nicht auszuschließen erlaubt, bleibt bestehen.",
    ],
    [
      "Ende",
      "Der Vertrag endet, wenn Sie die App löschen oder gegen seine Bedingungen verstoßen. Dann müssen Sie alle Kopien der App löschen.",
    ],
    [
      "Sonstiges",
      "Ist ein Teil dieses Vertrags ungültig, so bleibt der Rest in Kraft. Rechte, die Ihnen das Gesetz Ihres Landes als Verbraucher gibt, bleiben unberührt.",
    ],
  ]),

  ja: page("ja", "使用許諾契約書", [
    [
      "同意",
      "本契約は、お客様と Quorvel との間の契約です。Quorvel Orvendel（以下「本アプリ」）を使用することで、お客様は本契約に同意したものとみなされます。同意されない場合は、本アプリを使用しないでください。",
    ],
    [
      "使用許諾",
      "Quorvel は、お客様が本アプリをご自身のデバイスにインストールし、お客様およびお客様の組織の業務に使用する権利を許諾します。この権利は非独占的であり、譲渡することはできません。",
    ],
    [
      "禁止事項",
      "法律で認められている場合を除き、本アプリを販売、賃貸または貸与すること、構造を調べるために解析すること、および権利に関する表示を削除することはできません。",
    ],
    [
      "お客様のデータ",
      "本アプリで開いた、または作成した地図、モデル、写真およびメモは、引き続きお客様または提供元に帰属します。それらを使用する権利があることは、お客様の責任で確認してください。",
    ],
    [
      "アカウント",
      "本アプリの一部の機能にはアカウントが必要です。パスワードは他人に知らせないでください。お客様のアカウントで行われた操作については、お客様が責任を負います。",
    ],
    [
      "プライバシー",
      "本アプリは、使用状況に関する匿名のデータを収集することがあります。収集は設定で無効にできます。個人データの取り扱いについては、当社のプライバシーポリシーをご覧ください。",
    ],
    [
      "第三者のソフトウェア",
      "本アプリの一部は第三者が提供するものであり、それぞれのライセンスが適用されます。一覧は本アプリの法的通知に記載されています。",
    ],
    [
      "現場での安全",
      "地図、位置および測定値は、不完全または不正確な場合があります。人や財産に危険が及ぶおそれがある場面では、本アプリだけに頼らないでください。使用中は周囲に注意してください。",
    ],
    [
      "保証",
      "本アプリは現状のまま提供されます。法律で認められる範囲で、Quorvel は、本アプリに不具合がないこと、または特定の目的に適合することを保証しません。",
    ],
    [
      "責任",
      "法律で認められる範囲で、Quorvel は、間接的な損害、逸失利益またはデータの消失について責任を負いません。法律で免除が認められない責任は、これによって影響を受けません。",
    ],
    [
      "終了",
      "お客様が本アプリを削除した場合、または本契約の条件に違反した場合、本契約は終了します。その場合は、本アプリのすべてのコピーを削除してください。",
    ],
    [
      "その他",
      "本契約の一部が無効である場合も、残りの部分は引き続き有効です。お客様の国の法律が消費者に認める権利は、本契約によって制限されません。",
    ],
  ]),

  es: page("es", "Contrato de licencia para el usuario final", [
    [
      "Aceptación",
      "Este contrato rige entre usted y Quorvel. Al usar Quorvel Orvendel («la aplicación») lo acepta. Si no lo acepta, no use la aplicación.",
    ],
    [
      "Licencia",
      "Quorvel le concede el derecho de instalar la aplicación en sus dispositivos y de usarla para su propio trabajo y el de su organización. El derecho no es exclusivo ni se puede ceder.",
    ],
    [
      "Lo que no está permitido",
      "No puede vender, alquilar ni prestar la aplicación, descomponerla para averiguar cómo está hecha ni quitar los avisos de derechos, salvo donde la ley se lo permita.",
    ],
    [
      "Sus datos",
      "Los mapas, modelos, fotos y notas que abra o cree con la aplicación siguen siendo suyos o de quienes se los hayan facilitado. A usted le corresponde asegurarse de que puede usarlos.",
    ],
    [
      "Su cuenta",
      "Para una parte de la aplicación necesita una cuenta. No comparta su contraseña: usted responde de lo que se haga con su cuenta.",
    ],
    [
      "Privacidad",
      "La aplicación puede recopilar datos anónimos sobre cómo se usa. Puede desactivarlo en los ajustes. Lo que ocurre con los datos personales se explica en nuestra política de privacidad.",
    ],
    [
      "Software de terceros",
      "Algunas partes de la aplicación proceden de terceros y están sujetas a sus licencias. La aplicación las enumera en los avisos legales.",
    ],
    [
      "Seguridad en la obra",
      "Los mapas, las posiciones y las medidas pueden ser incompletos o inexactos. No confíe nunca solo en la aplicación cuando puedan resultar dañadas personas o bienes, y preste atención a su entorno mientras la usa.",
    ],
    [
      "Garantía",
      "La aplicación se ofrece tal como está. En la medida en que la ley lo permita, Quorvel no garantiza que esté libre de errores ni que sirva para un fin determinado.",
    ],
    [
      "Responsabilidad",
      "En la medida en que la ley lo permita, Quorvel no responde de daños indirectos, lucro cesante ni pérdida de datos. Se mantiene la responsabilidad que la ley no permita excluir.",
    ],
    [
      "Duración",
      "El contrato termina cuando usted elimina la aplicación o incumple sus condiciones. En ese caso debe borrar todas las copias de la aplicación.",
    ],
    [
      "Otros",
      "Si una parte de este contrato no es válida, el resto sigue en vigor. Los derechos que la ley de su país le reconoce como consumidor no se ven afectados.",
    ],
  ]),

  "zh-cn": page("zh-cn", "最终用户许可协议", [
    [
      "接受",
      "本协议是您与 Quorvel 之间的协议。使用 Quorvel Orvendel（以下称“本应用”）即表示您接受本协议。如果您不接受，请勿使用本应用。",
    ],
    [
      "许可",
      "Quorvel 授予您在自己的设备上安装本应用，并将其用于您本人及您所在组织的工作的权利。该权利是非独占的，且不可转让。",
    ],
    [
      "禁止事项",
      "除法律允许的情况外，您不得出售、出租或出借本应用，不得为了解其构造而对其进行拆解，也不得移除有关权利的声明。",
    ],
    [
      "您的数据",
      "您使用本应用打开或创建的地图、模型、照片和备注，仍归您或向您提供它们的一方所有。您应确保自己有权使用这些内容。",
    ],
    ["您的帐户", "使用本应用的部分功能需要帐户。请勿将密码告知他人：您对通过您的帐户进行的操作负责。"],
    [
      "隐私",
      "本应用可能会收集有关其使用情况的匿名数据。您可以在设置中关闭此功能。个人数据的处理方式请参阅我们的隐私政策。",
    ],
    ["第三方软件", "本应用的部分内容来自第三方，并受其各自许可的约束。本应用在法律声明中列出了这些内容。"],
    [
      "现场安全",
      "地图、位置和测量值可能不完整或不准确。在可能危及人身或财产安全的情况下，切勿仅依赖本应用。使用时请注意周围环境。",
    ],
    ["保证", "本应用按现状提供。在法律允许的范围内，Quorvel 不保证本应用没有缺陷或适合特定用途。"],
    [
      "责任",
      "在法律允许的范围内，Quorvel 不对间接损失、利润损失或数据丢失承担责任。法律不允许排除的责任不受影响。",
    ],
    ["终止", "当您删除本应用或违反本协议的条款时，本协议即告终止。届时您必须删除本应用的所有副本。"],
    ["其他", "如果本协议的某一部分无效，其余部分仍然有效。您所在国家或地区的法律赋予消费者的权利不受影响。"],
  ]),

  "zh-tw": page("zh-tw", "使用者授權合約", [
    [
      "接受",
      "本合約是您與 Quorvel 之間的合約。使用 Quorvel Orvendel（以下稱「本應用程式」）即表示您接受本合約。如果您不接受，請勿使用本應用程式。",
    ],
    [
      "授權",
      "Quorvel 授予您在自己的裝置上安裝本應用程式，並將其用於您本人及您所屬組織之工作的權利。此權利為非專屬，且不得轉讓。",
    ],
    [
      "禁止事項",
      "除法律允許的情況外，您不得販售、出租或出借本應用程式，不得為了解其構造而加以拆解，也不得移除有關權利的聲明。",
    ],
    [
      "您的資料",
      "您使用本應用程式開啟或建立的地圖、模型、相片和備註，仍歸您或提供給您的一方所有。您應確認自己有權使用這些內容。",
    ],
    ["您的帳戶", "使用本應用程式的部分功能需要帳戶。請勿將密碼告知他人：您須對透過您的帳戶進行的操作負責。"],
    [
      "隱私權",
      "本應用程式可能會收集有關其使用情形的匿名資料。您可以在設定中關閉此功能。個人資料的處理方式請參閱我們的隱私權政策。",
    ],
    [
      "第三方軟體",
      "本應用程式的部分內容來自第三方，並受其各自授權的約束。本應用程式在法律聲明中列出了這些內容。",
    ],
    [
      "現場安全",
      "地圖、位置和測量值可能不完整或不準確。在可能危及人身或財產安全的情況下，切勿僅依賴本應用程式。使用時請注意周遭環境。",
    ],
    ["保固", "本應用程式按現狀提供。在法律允許的範圍內，Quorvel 不保證本應用程式沒有瑕疵或適合特定用途。"],
    [
      "責任",
      "在法律允許的範圍內，Quorvel 不對間接損害、利潤損失或資料遺失負責。法律不允許排除的責任不受影響。",
    ],
    ["終止", "當您刪除本應用程式或違反本合約的條款時，本合約即告終止。屆時您必須刪除本應用程式的所有複本。"],
    ["其他", "如果本合約的某一部分無效，其餘部分仍然有效。您所在國家或地區的法律賦予消費者的權利不受影響。"],
  ]),

  ru: page("ru", "Лицензионное соглашение с конечным пользователем", [
    [
      "Принятие",
      "Это соглашение действует между вами и Quorvel. Используя Quorvel Orvendel («приложение»), вы его принимаете. Если вы его не принимаете, не используйте приложение.",
    ],
    [
      "Лицензия",
      "Quorvel предоставляет вам право устанавливать приложение на свои устройства и использовать его для своей работы и работы вашей организации. Это право неисключительное, и передавать его нельзя.",
    ],
    [
      "Что запрещено",
      "Нельзя продавать, сдавать в аренду или одалживать приложение, разбирать его, чтобы узнать, как оно устроено, и удалять указания на права, кроме случаев, когда это разрешает закон.",
    ],
    [
      "Ваши данные",
      "Карты, модели, фотографии и заметки, которые вы открываете или создаёте в приложении, по-прежнему принадлежат вам или тем, кто вам их предоставил. Вы сами следите за тем, чтобы у вас было право их использовать.",
    ],
    [
      "Ваша учётная запись",
      "Для части функций нужна учётная запись. Никому не сообщайте пароль: вы отвечаете за всё, что делается от имени вашей учётной записи.",
    ],
    [
      "Конфиденциальность",
      "Приложение может собирать анонимные данные о том, как его используют. Сбор можно отключить в настройках. О том, что происходит с личными данными, сказано в нашей политике конфиденциальности.",
    ],
    [
      "Программы других авторов",
      "Некоторые части приложения созданы другими авторами, и на них действуют их собственные лицензии. Они перечислены в приложении среди юридических сведений.",
    ],
    [
      "Безопасность на объекте",
      "Карты, координаты и измерения могут быть неполными или неточными. Никогда не полагайтесь только на приложение там, где могут пострадать люди или имущество, и следите за тем, что происходит вокруг.",
    ],
    [
      "Гарантия",
      "Приложение предоставляется как есть. В той мере, в какой это допускает закон, Quorvel не гарантирует, что в нём нет ошибок или что оно подходит для определённой цели.",
    ],
    [
      "Ответственность",
      "В той мере, в какой это допускает закон, Quorvel не отвечает за косвенный ущерб, упущенную выгоду и потерю данных. Ответственность, которую закон не позволяет исключить, сохраняется.",
    ],
    [
      "Срок действия",
      "Соглашение прекращается, когда вы удаляете приложение или нарушаете условия. В этом случае вы должны удалить все копии приложения.",
    ],
    [
      "Прочее",
      "Если часть соглашения недействительна, остальное остаётся в силе. Права, которые закон вашей страны даёт вам как потребителю, не ограничиваются.",
    ],
  ]),

  nl: page("nl", "Licentieovereenkomst voor eindgebruikers", [
    [
      "Aanvaarding",
      "Deze overeenkomst geldt tussen u en Quorvel. Door Quorvel Orvendel (“de app”) te gebruiken, aanvaardt u haar. Als u haar niet aanvaardt, gebruik de app dan niet.",
    ],
    [
      "Licentie",
      "Quorvel geeft u het recht de app op uw apparaten te installeren en te gebruiken voor uw eigen werk en dat van uw organisatie. Het recht is niet exclusief en kan niet worden overgedragen.",
    ],
    [
      "Wat niet is toegestaan",
      "U mag de app niet verkopen, verhuren of uitlenen, niet ontleden om te achterhalen hoe zij is gemaakt en geen vermeldingen van rechten verwijderen, behalve waar de wet u dat toestaat.",
    ],
    [
      "Uw gegevens",
      "Kaarten, modellen, foto's en notities die u met de app opent of maakt, blijven van u of van degenen die ze u hebben gegeven. U zorgt ervoor dat u ze mag gebruiken.",
    ],
    [
      "Uw account",
      "Voor een deel van de app hebt u een account nodig. Houd uw wachtwoord voor uzelf: u bent verantwoordelijk voor wat er met uw account gebeurt.",
    ],
    [
      "Privacy",
      "De app kan anonieme gegevens verzamelen over hoe zij wordt gebruikt. U kunt dat uitschakelen in de instellingen. Wat er met persoonsgegevens gebeurt, staat in ons privacybeleid.",
    ],
    [
      "Software van anderen",
      "Delen van de app zijn van anderen en vallen onder hun licenties. De app noemt ze in de juridische kennisgevingen.",
    ],
    [
      "Veiligheid op locatie",
      "Kaarten, posities en maten kunnen onvolledig of onnauwkeurig zijn. Vertrouw nooit alleen op de app waar mensen of zaken schade kunnen oplopen, en let tijdens het gebruik op uw omgeving.",
    ],
    [
      "Garantie",
      "De app wordt geleverd zoals zij is. Voor zover de wet dat toestaat, garandeert Quorvel niet dat zij vrij van fouten is of geschikt is voor een bepaald doel.",
    ],
    [
      "Aansprakelijkheid",
      "Voor zover de wet dat toestaat, is Quorvel niet aansprakelijk voor indirecte schade, gederfde winst of verloren gegevens. Aansprakelijkheid die volgens de wet niet mag worden uitgesloten, blijft bestaan.",
    ],
    [
      "Einde",
      "De overeenkomst eindigt wanneer u de app verwijdert of de voorwaarden schendt. U moet dan alle kopieën van de app verwijderen.",
    ],
    [
      "Overig",
      "Als een deel van deze overeenkomst ongeldig is, blijft de rest van kracht. Rechten die de wet van uw land u als consument geeft, blijven onaangetast.",
    ],
  ]),

  pl: page("pl", "Umowa licencyjna użytkownika końcowego", [
    [
      "Akceptacja",
      "Ta umowa obowiązuje między użytkownikiem a firmą Quorvel. Korzystanie z Quorvel Orvendel („aplikacja”) oznacza jej akceptację. Kto jej nie akceptuje, nie powinien korzystać z aplikacji.",
    ],
    [
      "Licencja",
      "Quorvel daje użytkownikowi prawo do instalowania aplikacji na swoich urządzeniach i używania jej do pracy własnej i swojej organizacji. Prawo to nie jest wyłączne i nie można go przenieść.",
    ],
    [
      "Czego nie wolno",
      "Nie wolno sprzedawać, wynajmować ani użyczać aplikacji, rozkładać jej, aby poznać jej budowę, ani usuwać informacji o prawach, chyba że pozwala na to ustawa.",
    ],
    [
      "Dane użytkownika",
      "Mapy, modele, zdjęcia i notatki otwierane lub tworzone w aplikacji nadal należą do użytkownika lub do tych, którzy je udostępnili. Użytkownik dba o to, aby mieć prawo z nich korzystać.",
    ],
    [
      "Konto",
      "Do części funkcji potrzebne jest konto. Hasła nie należy nikomu podawać: użytkownik odpowiada za to, co dzieje się na jego koncie.",
    ],
    [
      "Prywatność",
      "Aplikacja może zbierać anonimowe dane o tym, jak jest używana. Można to wyłączyć w ustawieniach. O tym, co dzieje się z danymi osobowymi, mówi nasza polityka prywatności.",
    ],
    [
      "Oprogramowanie innych autorów",
      "Niektóre części aplikacji pochodzą od innych autorów i podlegają ich licencjom. Aplikacja wymienia je w informacjach prawnych.",
    ],
    [
      "Bezpieczeństwo w terenie",
      "Mapy, położenie i pomiary mogą być niepełne lub niedokładne. Nie wolno polegać wyłącznie na aplikacji tam, gdzie mogą ucierpieć ludzie lub mienie. Podczas korzystania z niej trzeba uważać na otoczenie.",
    ],
    [
      "Gwarancja",
      "Aplikacja jest dostarczana w takim stanie, w jakim jest. W zakresie dozwolonym przez prawo Quorvel nie gwarantuje, że jest ona wolna od błędów lub nadaje się do określonego celu.",
    ],
    [
      "Odpowiedzialność",
      "W zakresie dozwolonym przez prawo Quorvel nie odpowiada za szkody pośrednie, utracone korzyści ani utratę danych. Odpowiedzialność, której prawo nie pozwala wyłączyć, pozostaje bez zmian.",
    ],
    [
      "Zakończenie",
      "Umowa kończy się, gdy użytkownik usunie aplikację lub naruszy warunki. Musi wtedy usunąć wszystkie kopie aplikacji.",
    ],
    [
      "Inne postanowienia",
      "Jeśli część tej umowy jest nieważna, reszta pozostaje w mocy. Nie narusza ona praw, które prawo danego kraju daje konsumentom.",
    ],
  ]),

  fr: page("fr", "Contrat de licence utilisateur final", [
    [
      "Acceptation",
      "Ce contrat s'applique entre vous et Quorvel. En utilisant Quorvel Orvendel (« l'application »), vous l'acceptez. Si vous ne l'acceptez pas, n'utilisez pas l'application.",
    ],
    [
      "Licence",
      "Quorvel vous donne le droit d'installer l'application sur vos appareils et de l'utiliser pour votre travail et celui de votre organisation. Ce droit n'est ni exclusif ni cessible.",
    ],
    [
      "Ce qui n'est pas permis",
      "Vous ne pouvez ni vendre, ni louer, ni prêter l'application, ni la décomposer pour savoir comment elle est faite, ni retirer les mentions de droits, sauf là où la loi vous y autorise.",
    ],
    [
      "Vos données",
      "Les cartes, modèles, photos et notes que vous ouvrez ou créez avec l'application restent à vous ou à ceux qui vous les ont confiés. Il vous appartient de vérifier que vous avez le droit de les utiliser.",
    ],
    [
      "Votre compte",
      "Une partie de l'application demande un compte. Gardez votre mot de passe pour vous : vous répondez de ce qui est fait avec votre compte.",
    ],
    [
      "Vie privée",
      "L'application peut recueillir des données anonymes sur la façon dont elle est utilisée. Vous pouvez désactiver cela dans les paramètres. Notre politique de confidentialité dit ce que deviennent les données personnelles.",
    ],
    [
      "Logiciels de tiers",
      "Certaines parties de l'application viennent de tiers et sont soumises à leurs licences. L'application les cite dans les mentions légales.",
    ],
    [
      "Sécurité sur le terrain",
      "Les cartes, les positions et les mesures peuvent être incomplètes ou inexactes. Ne vous fiez jamais à la seule application là où des personnes ou des biens sont en jeu, et faites attention à ce qui vous entoure quand vous l'utilisez.",
    ],
    [
      "Garantie",
      "L'application est fournie telle quelle. Dans les limites permises par la loi, Quorvel ne garantit pas qu'elle soit sans défaut ni qu'elle convienne à un usage particulier.",
    ],
    [
      "Responsabilité",
      "Dans les limites permises par la loi, Quorvel ne répond pas des dommages indirects, du manque à gagner ni de la perte de données. La responsabilité que la loi ne permet pas d'exclure demeure.",
    ],
    [
      "Fin",
      "Le contrat prend fin quand vous supprimez l'application ou n'en respectez pas les conditions. Vous devez alors effacer toutes les copies de l'application.",
    ],
    [
      "Divers",
      "Si une partie de ce contrat n'est pas valable, le reste demeure en vigueur. Les droits que la loi de votre pays vous donne en tant que consommateur ne sont pas touchés.",
    ],
  ]),

  en: page("en", "End User License Agreement", [
    [
      "Acceptance",
      "This agreement is between you and Quorvel. By using Quorvel Orvendel (“the app”) you accept it. If you do not accept it, do not use the app.",
    ],
    [
      "License",
      "Quorvel gives you the right to install the app on your devices and to use it for your own work and that of your organization. The right is not exclusive and cannot be transferred.",
    ],
    [
      "What is not allowed",
      "You may not sell, rent out or lend the app, take it apart to find out how it is made, or remove notices of rights, except where the law allows you to.",
    ],
    [
      "Your data",
      "Maps, models, photos and notes that you open or create with the app still belong to you, or to those who gave them to you. It is up to you to make sure that you may use them.",
    ],
    [
      "Your account",
      "For some of the app you need an account. Keep your password to yourself: you are responsible for what is done with your account.",
    ],
    [
      "Privacy",
      "The app may collect anonymous data about how it is used. You can switch this off in the settings. What happens with personal data is written in our privacy policy.",
    ],
    [
      "Software by others",
      "Parts of the app come from others and are subject to their licenses. The app lists them in its legal notices.",
    ],
    [
      "Safety on site",
      "Maps, positions and measurements can be incomplete or inexact. Never rely on the app alone where people or property could come to harm, and watch your surroundings while you use it.",
    ],
    [
      "Warranty",
      "The app is provided as it is. As far as the law allows, Quorvel does not warrant that it is free of faults or fit for a particular purpose.",
    ],
    [
      "Liability",
      "As far as the law allows, Quorvel is not liable for indirect damage, lost profit or lost data. Liability that the law does not allow to be excluded remains.",
    ],
    [
      "End",
      "The agreement ends when you delete the app or break its terms. You must then delete all copies of the app.",
    ],
    [
      "Other terms",
      "If a part of this agreement is invalid, the rest remains in force. Rights that the law of your country gives you as a consumer are not affected.",
    ],
  ]),
};

/**
 * One numbered part of the agreement, as a heading and the single paragraph below it. The number
 * isn't part of the heading: `page` derives it from the position, so the order of the pairs is
 * what readers see as numbering. When a section is added, moved or dropped, the same has to be
 * done in each language, or section 7 of one page would no longer correspond to section 7 of
 * another. The tests expect twelve on each page. Being a type, it can stand below the table that
 * is checked against it.
 */
type Section = readonly [heading: string, text: string];

/**
 * Builds a complete HTML document from the parts that differ by language. It runs while
 * `eula_text` is being initialized, once for each entry. That works although it is declared
 * further down, because function declarations are hoisted; as an arrow function in a constant it
 * would not exist yet at that point. `notes` is a constant and has to stay above the table for the
 * same reason. `language` serves twice, as the page's `lang` and as the key into `notes`, so a new
 * language needs a note under exactly the same code, or the word \"undefined\" would appear in its
 * place.
 */
function page(language: string, title: string, sections: readonly Section[]): string {
  // Numbers start at 1 while the index starts at 0, so twelve sections become \"1.\" to \"12.\"
  // The empty separator matters: by default `join` would put a comma between the sections, and it
  // would show up on the page. Headings and texts go in unchanged and are read as HTML. An angle
  // bracket or an ampersand in a wording would therefore have to be written as an entity, while
  // the quotation marks and apostrophes that the texts use need nothing. The tests look for this
  // exact sequence of heading and paragraph, with nothing in between.
  const body = sections.map(([heading, text], i) => `<h2>${i + 1}. ${heading}</h2><p>${text}</p>`).join("");
  // Carried inside the page, which so needs no style sheet from elsewhere. The named page rule
  // applies when it is printed: the `Agreement` block asks for sheets of 8.5 by 11 inches with
  // margins of 1 inch, while 20 pixels around the body serve the screen. Black on white is set
  // explicitly, so the text doesn't depend on default colors. Section headings have the size of
  // the text, 16 pixels, and stand out by the 24 pixels above them. The constant has to stay
  // inside the function, or above `eula_text`: below the table it wouldn't be initialized when the
  // pages are built.
  const style =
    "@page Agreement{size:8.5in 11in;margin:1in}div.Agreement{page:Agreement}body{margin:20px;font:16px/1.5 sans-serif;color:#000;background:#fff}h1{font-size:24px;line-height:1.25}h2{margin:24px 0 4px;font-size:16px}p{margin:0}p.Note{font-style:italic}";
  // The classes `Agreement` and `Note` are the ones that the style refers to, so they can only be
  // renamed in both places. The charset has to be declared because most of the pages go beyond
  // ASCII, and the tests look for it. `lang` lets a renderer choose fitting glyphs, which matters
  // between the two Chinese pages and the Japanese one, as they share characters that are drawn
  // differently. The title is used twice, for the document and for the visible heading. The note
  // follows directly below that heading, before the first section. The result stays on one line,
  // as the tests require.
  return `<html lang="${language}"><head><meta http-equiv="Content-Type" content="text/html; charset=utf-8"><meta name="Generator" content="Quorvel Orvendel"><meta name="viewport" content="width=device-width, initial-scale=1"><title>${title}</title><style>${style}</style></head><body><div class="Agreement"><h1>${title}</h1><p class="Note">${notes[language]}</p>${body}</div></body></html>`;
}
