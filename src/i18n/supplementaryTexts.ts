import type { InterfaceTextDictionary } from './translate'
import type { LocaleKey } from './translationInfo'

const es = {
  deleted: 'Eliminado.',
  unsentChangesWillBeLost:
    'La última cuenta usada en este dispositivo tiene cambios sin enviar. Si continúa, se perderán.',
  tryAgain: 'Reintentar',
  tryAgainLater: 'Inténtelo de nuevo más tarde.',
  findABible: 'Encuentre una Biblia',
  downloadingPlaylist: 'Descargando la lista...',
  send: 'Enviar',
  readerMode: 'Modo de lectura',
  yellow: 'Amarillo',
  green: 'Verde',
  blue: 'Azul',
  purple: 'Morado',
  red: 'Rojo',
}

const fr = {
  deleted: 'Supprimé.',
  unsentChangesWillBeLost:
    'Le dernier compte utilisé sur cet appareil contient des modifications non envoyées. Si vous continuez, elles seront perdues.',
  tryAgain: 'Réessayer',
  tryAgainLater: 'Réessayez plus tard.',
  findABible: 'Trouver une Bible',
  downloadingPlaylist: 'Téléchargement de la liste...',
  send: 'Envoyer',
  readerMode: 'Mode de lecture',
  yellow: 'Jaune',
  green: 'Vert',
  blue: 'Bleu',
  purple: 'Violet',
  red: 'Rouge',
}

/** Texts that screens show or speak, and that these languages' dictionaries come without. */
export const supplementaryTexts: Partial<Record<LocaleKey, InterfaceTextDictionary>> = {
  ar: {
    deleted: 'تم الحذف.',
    unsentChangesWillBeLost:
      'في آخر حساب استُخدم على هذا الجهاز تغييرات لم تُرسل بعد. إذا تابعت، فستضيع.',
  },
  az: {
    deleted: 'Silindi.',
    unsentChangesWillBeLost:
      'Bu cihazda sonuncu istifadə edilən hesabın göndərilməmiş dəyişiklikləri var. Davam etsəniz, onlar itəcək.',
  },
  bn: {
    deleted: 'মোছা হয়েছে।',
    unsentChangesWillBeLost:
      'এই ডিভাইসে শেষ ব্যবহৃত অ্যাকাউন্টের কিছু পরিবর্তন পাঠানো হয়নি। চালিয়ে গেলে সেগুলো হারিয়ে যাবে।',
  },
  da: {
    deleted: 'Slettet.',
    unsentChangesWillBeLost:
      'Den konto, der sidst blev brugt på enheden, har ændringer, som ikke er sendt. Hvis du fortsætter, går de tabt.',
  },
  de: {
    deleted: 'Gelöscht.',
    unsentChangesWillBeLost:
      'Das zuletzt auf diesem Gerät verwendete Konto hat Änderungen, die noch nicht gesendet wurden. Wenn Sie fortfahren, gehen sie verloren.',
  },
  el: {
    deleted: 'Διαγράφηκε.',
    unsentChangesWillBeLost:
      'Ο λογαριασμός που χρησιμοποιήθηκε τελευταία σε αυτή τη συσκευή έχει αλλαγές που δεν έχουν σταλεί. Αν συνεχίσετε, θα χαθούν.',
  },
  es,
  'es-MX': es,
  fa: {
    deleted: 'حذف شد.',
    unsentChangesWillBeLost:
      'آخرین حسابی که در این دستگاه استفاده شده تغییراتی دارد که ارسال نشده‌اند. اگر ادامه دهید، از بین می‌روند.',
    tryAgain: 'تلاش دوباره',
    tryAgainLater: 'بعداً دوباره تلاش کنید.',
    findABible: 'یافتن کتاب مقدس',
    downloadingPlaylist: 'در حال دانلود لیست پخش...',
    send: 'ارسال',
    readerMode: 'حالت مطالعه',
    yellow: 'زرد',
    green: 'سبز',
    blue: 'آبی',
    purple: 'بنفش',
    red: 'قرمز',
  },
  fi: {
    deleted: 'Poistettu.',
    unsentChangesWillBeLost:
      'Tällä laitteella viimeksi käytetyllä tilillä on muutoksia, joita ei ole lähetetty. Jos jatkat, ne menetetään.',
    tryAgain: 'Yritä uudelleen',
    tryAgainLater: 'Yritä myöhemmin uudelleen.',
    findABible: 'Etsi Raamattu',
    downloadingPlaylist: 'Ladataan soittolistaa...',
    send: 'Lähetä',
    readerMode: 'Lukutila',
    yellow: 'Keltainen',
    green: 'Vihreä',
    blue: 'Sininen',
    purple: 'Violetti',
    red: 'Punainen',
  },
  fr,
  'fr-CA': fr,
  ha: {
    deleted: 'An share.',
    unsentChangesWillBeLost:
      "Asusun da aka yi amfani da shi na ƙarshe a wannan na'ura yana da canje-canjen da ba a aika ba. Idan kun ci gaba, za a rasa su.",
    tryAgain: 'Sake gwadawa',
    tryAgainLater: 'Sake gwadawa an jima.',
    findABible: 'Nemo Baibul',
    downloadingPlaylist: 'Ana saukewa...',
    send: 'Aika',
    readerMode: 'Yanayin karatu',
    yellow: 'Rawaya',
    green: 'Kore',
    blue: 'Shuɗi',
    purple: 'Shunayya',
    red: 'Ja',
  },
  he: {
    deleted: 'נמחק.',
    unsentChangesWillBeLost:
      'בחשבון האחרון שהיה בשימוש במכשיר הזה יש שינויים שלא נשלחו. אם תמשיך, הם יאבדו.',
    tryAgain: 'נסה שוב',
    tryAgainLater: 'נסה שוב מאוחר יותר.',
    findABible: 'מצא תרגום',
    downloadingPlaylist: 'רשימת ההשמעה בהורדה...',
    send: 'שלח',
    readerMode: 'מצב קריאה',
    yellow: 'צהוב',
    green: 'ירוק',
    blue: 'כחול',
    purple: 'סגול',
    red: 'אדום',
  },
  hi: {
    deleted: 'हटाया गया।',
    unsentChangesWillBeLost:
      'इस डिवाइस पर पिछली बार इस्तेमाल हुए खाते के कुछ बदलाव भेजे नहीं गए हैं। जारी रखने पर वे खो जाएंगे।',
    tryAgain: 'फिर से कोशिश करें',
    tryAgainLater: 'बाद में फिर से कोशिश करें।',
    findABible: 'बाइबल खोजें',
    downloadingPlaylist: 'प्लेलिस्ट डाउनलोड हो रही है...',
    send: 'भेजें',
    readerMode: 'पठन मोड',
    yellow: 'पीला',
    green: 'हरा',
    blue: 'नीला',
    purple: 'बैंगनी',
    red: 'लाल',
  },
  id: {
    deleted: 'Dihapus.',
    unsentChangesWillBeLost:
      'Akun yang terakhir digunakan di perangkat ini memiliki perubahan yang belum terkirim. Jika Anda melanjutkan, perubahan itu akan hilang.',
    tryAgain: 'Coba lagi',
    tryAgainLater: 'Coba lagi nanti.',
    findABible: 'Cari Alkitab',
    downloadingPlaylist: 'Mengunduh daftar putar...',
    send: 'Kirim',
    readerMode: 'Mode Baca',
    yellow: 'Kuning',
    green: 'Hijau',
    blue: 'Biru',
    purple: 'Ungu',
    red: 'Merah',
  },
  ig: {
    deleted: 'Ehichapụla.',
    unsentChangesWillBeLost:
      "Akaụntụ ikpeazụ e ji mee ihe na ngwaọrụ a nwere mgbanwe ndị e zipụbeghị. Ọ bụrụ na ị gaa n'ihu, ha ga-efu.",
    tryAgain: 'Nwaa ọzọ',
    tryAgainLater: 'Nwaa ọzọ ma emechaa.',
    findABible: 'Chọta Baịbụl',
    downloadingPlaylist: 'Na-ebudata...',
    send: 'Zipu',
    readerMode: 'Ụdị ọgụgụ',
    yellow: 'Odo odo',
    green: 'Akwụkwọ ndụ',
    blue: 'Anụnụ anụnụ',
    purple: 'Ododo',
    red: 'Uhie',
  },
  it: {
    deleted: 'Eliminato.',
    unsentChangesWillBeLost:
      "L'ultimo account usato su questo dispositivo ha modifiche non inviate. Se continui, andranno perse.",
    tryAgain: 'Riprova',
    tryAgainLater: 'Riprova più tardi.',
    findABible: 'Trova una Bibbia',
    downloadingPlaylist: 'Download della playlist...',
    send: 'Invia',
    readerMode: 'Modalità lettura',
    yellow: 'Giallo',
    green: 'Verde',
    blue: 'Blu',
    purple: 'Viola',
    red: 'Rosso',
  },
  ja: {
    deleted: '削除しました。',
    unsentChangesWillBeLost:
      'この端末で最後に使用されたアカウントに、まだ送信されていない変更があります。続けると、その変更は失われます。',
    tryAgain: '再試行',
    tryAgainLater: 'しばらくしてからもう一度お試しください。',
    findABible: '聖書を探す',
    downloadingPlaylist: 'プレイリストをダウンロード中...',
    send: '送信',
    readerMode: 'リーダーモード',
    yellow: '黄',
    green: '緑',
    blue: '青',
    purple: '紫',
    red: '赤',
  },
  jv: {
    deleted: 'Wis dibusak.',
    unsentChangesWillBeLost:
      'Akun sing pungkasan digunakake ing piranti iki nduwe owah-owahan sing durung dikirim. Yen sampeyan nerusake, owah-owahan kasebut bakal ilang.',
  },
  ko: {
    deleted: '삭제했습니다.',
    unsentChangesWillBeLost:
      '이 기기에서 마지막으로 사용한 계정에 전송되지 않은 변경 사항이 있습니다. 계속하면 변경 사항이 사라집니다.',
  },
  ku: {
    deleted: 'Hat jêbirin.',
    unsentChangesWillBeLost:
      'Di hesabê ku herî dawî li ser vê amûrê hatiye bikaranîn de guhertinên neşandî hene. Heke hûn bidomînin, ew ê winda bibin.',
  },
  la: {
    deleted: 'Deletum est.',
    unsentChangesWillBeLost:
      'Ratio in hoc instrumento novissime adhibita mutationes nondum missas habet. Si perges, amittentur.',
  },
  lt: {
    deleted: 'Ištrinta.',
    unsentChangesWillBeLost:
      'Paskutinė šiame įrenginyje naudota paskyra turi neišsiųstų pakeitimų. Jei tęsite, jie bus prarasti.',
  },
  ml: {
    deleted: 'ഇല്ലാതാക്കി.',
    unsentChangesWillBeLost:
      'ഈ ഉപകരണത്തിൽ അവസാനം ഉപയോഗിച്ച അക്കൗണ്ടിൽ അയയ്ക്കാത്ത മാറ്റങ്ങളുണ്ട്. തുടർന്നാൽ അവ നഷ്ടപ്പെടും.',
  },
  ms: {
    deleted: 'Dipadam.',
    unsentChangesWillBeLost:
      'Akaun yang terakhir digunakan pada peranti ini mempunyai perubahan yang belum dihantar. Jika anda teruskan, perubahan itu akan hilang.',
  },
  nl: {
    deleted: 'Verwijderd.',
    unsentChangesWillBeLost:
      'Het account dat het laatst op dit apparaat is gebruikt, heeft wijzigingen die niet zijn verzonden. Als u doorgaat, gaan ze verloren.',
  },
  pl: {
    deleted: 'Usunięto.',
    unsentChangesWillBeLost:
      'Konto ostatnio używane na tym urządzeniu ma niewysłane zmiany. Jeśli będziesz kontynuować, zostaną utracone.',
    somethingWentWrong: 'Coś poszło nie tak',
  },
  pt: {
    deleted: 'Eliminado.',
    unsentChangesWillBeLost:
      'A última conta usada neste dispositivo tem alterações por enviar. Se continuar, serão perdidas.',
  },
  'pt-BR': {
    deleted: 'Excluído.',
    unsentChangesWillBeLost:
      'A última conta usada neste dispositivo tem alterações não enviadas. Se você continuar, elas serão perdidas.',
  },
  ro: {
    deleted: 'Șters.',
    unsentChangesWillBeLost:
      'Ultimul cont folosit pe acest dispozitiv are modificări netrimise. Dacă continuați, acestea se vor pierde.',
  },
  ru: {
    deleted: 'Удалено.',
    unsentChangesWillBeLost:
      'В аккаунте, который последним использовался на этом устройстве, есть неотправленные изменения. Если вы продолжите, они будут потеряны.',
  },
  sv: {
    deleted: 'Raderat.',
    unsentChangesWillBeLost:
      'Kontot som senast användes på den här enheten har ändringar som inte har skickats. Om du fortsätter går de förlorade.',
  },
  te: {
    deleted: 'తొలగించబడింది.',
    unsentChangesWillBeLost: 'ఈ పరికరంలో చివరిగా ఉపయోగించిన ఖాతాలో పంపని మార్పులు ఉన్నాయి. మీరు కొనసాగిస్తే అవి పోతాయి.',
  },
  th: {
    deleted: 'ลบแล้ว',
    unsentChangesWillBeLost:
      'บัญชีที่ใช้ล่าสุดบนอุปกรณ์นี้มีการเปลี่ยนแปลงที่ยังไม่ได้ส่ง หากดำเนินการต่อ การเปลี่ยนแปลงเหล่านั้นจะหายไป',
  },
  tr: {
    deleted: 'Silindi.',
    unsentChangesWillBeLost:
      'Bu cihazda en son kullanılan hesabın gönderilmemiş değişiklikleri var. Devam ederseniz bunlar kaybolacak.',
  },
  uk: {
    deleted: 'Видалено.',
    unsentChangesWillBeLost:
      'В акаунті, який останнім використовувався на цьому пристрої, є ненадіслані зміни. Якщо ви продовжите, їх буде втрачено.',
    somethingWentWrong: 'Щось пішло не так',
  },
  ur: {
    deleted: 'حذف ہو گیا۔',
    unsentChangesWillBeLost:
      'اس ڈیوائس پر آخری بار استعمال ہونے والے اکاؤنٹ کی کچھ تبدیلیاں بھیجی نہیں گئیں۔ جاری رکھنے پر وہ ضائع ہو جائیں گی۔',
  },
  vi: {
    deleted: 'Đã xóa.',
    unsentChangesWillBeLost:
      'Tài khoản dùng gần đây nhất trên thiết bị này có những thay đổi chưa được gửi. Nếu bạn tiếp tục, chúng sẽ bị mất.',
  },
  yo: {
    deleted: 'A ti pa á rẹ́.',
    unsentChangesWillBeLost:
      'Àkáǹtì tí a lò kẹ́yìn lórí ẹ̀rọ yìí ní àwọn àyípadà tí a kò tíì fi ránṣẹ́. Tí o bá tẹ̀síwájú, wọn yóò sọnù.',
  },
  zh: {
    deleted: '已删除。',
    unsentChangesWillBeLost: '此设备上最近使用的账户有尚未发送的更改。如果继续，这些更改将会丢失。',
  },
  zh_TW: {
    deleted: '已刪除。',
    unsentChangesWillBeLost: '此裝置上最近使用的帳戶有尚未傳送的變更。如果繼續，這些變更將會遺失。',
  },
}
