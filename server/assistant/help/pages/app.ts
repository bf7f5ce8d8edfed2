import type { HelpPage } from '../page.ts';

/** Reminders, reports, looks, safety and the app itself. */
export const app: Readonly<Record<string, HelpPage>> = {
  'new-reminder': {
    text: [
      'بله، هر چیزی را یادت می‌اندازم، نه فقط قبض و قسط. بگو چه و کی، مثلاً: شنبه ساعت ۱۰ یادم بینداز به دکتر زنگ بزنم. در «یادآورها» هم می‌توانی بسازی‌اش.',
      'Yes, I remind you of anything, not only of bills. Say what and when, such as: remind me on Saturday at 10 to call the doctor. You can also make one on “Reminders”.',
      'نعم، أذكّرك بأي شيء وليس بالفواتير والأقساط فقط. قل ماذا ومتى، مثلًا: ذكّرني السبت الساعة ١٠ بالاتصال بالطبيب. ويمكنك إنشاؤه أيضًا في «التذكيرات».',
    ],
    guide: 'reminders',
  },
  'reminder-time': {
    text: [
      'در «یادآورها» روی ساعتش بزن تا عوضش کنی، یا همان‌جا خاموشش کن. «چند روز قبل از سررسید» هم می‌گوید چند روز زودتر خبرت کنم.',
      'On “Reminders”, tap its time to change it, or switch it off there. “Days before due” says how many days ahead you hear of a payment.',
      'في «التذكيرات» اضغط على وقته لتغييره، أو أوقفه هناك. ويحدد «عدد الأيام قبل الاستحقاق» قبل كم يوم أخبرك.',
    ],
    guide: 'reminders',
  },
  'delete-reminder': {
    text: [
      'در «یادآورها» آن را به کنار بکش تا حذف شود؛ اگر رویش بزنی، متن و وقتش را عوض می‌کنی.',
      'On “Reminders”, swipe it aside to delete it; tap it to change its text and time.',
      'في «التذكيرات» اسحبه جانبًا لحذفه، أو اضغط عليه لتغيير نصه ووقته.',
    ],
    guide: 'reminders',
  },
  'repeating-reminder': {
    text: [
      'یادآور هرروزه را در «یادآورها» با + می‌سازی. هفتگی و ماهانه نداریم؛ همین‌جا بگو تا برای دفعه‌ی بعد یادت بیندازم. سررسید قسط، چک و اجاره را هر بار خودم زودتر خبر می‌دهم.',
      'A daily reminder is made with + on “Reminders”. There are none that come each week or month: tell me here, and I remind you of the next time. What falls due, such as installments, cheques and rent, I announce myself each time.',
      'تنشئ تذكيرًا يوميًا بزر + في «التذكيرات». ولا توجد تذكيرات أسبوعية أو شهرية؛ قل لي هنا لأذكّرك بالمرة القادمة. أما استحقاق الأقساط والشيكات والإيجار فأخبرك به بنفسي كل مرة.',
    ],
    guide: 'reminders',
  },
  'reminder-missing': {
    text: [
      'یادآورها تا وقتی وارنو باز است به‌موقع می‌آیند؛ اگر بسته باشد، دفعه‌ی بعد که بازش کنی می‌بینی‌شان. گوشی‌ات هم باید اجازه‌ی اعلان بدهد (بالای «یادآورها»)، و «ساعت سکوت» در «مدیریت اعلان‌ها» نباید جلویشان را بگیرد.',
      'Reminders come on time while Varnu is open; if it was closed, you see them when you next open it. Your phone must also allow notifications (at the top of “Reminders”), and “Quiet hours” in “Notification settings” hold them back.',
      'تصل التذكيرات في وقتها ما دام وارنو مفتوحًا؛ وإن كان مغلقًا رأيتها حين تفتحه. ويجب أيضًا أن يسمح هاتفك بالإشعارات (أعلى «التذكيرات»)، كما تؤخرها «ساعات الهدوء» في «إدارة الإشعارات».',
    ],
    guide: 'reminders',
  },
  'quiet-hours': {
    text: [
      'در «پروفایل»، «مدیریت اعلان‌ها» را باز کن. با «ساعت سکوت» شب‌ها صدایی نمی‌آید، و هر اعلانی را که نمی‌خواهی همان‌جا خاموش می‌کنی.',
      'In “Profile”, open “Notification settings”. “Quiet hours” keep the nights silent, and whatever you don’t want to hear of is switched off there.',
      'في «الملف الشخصي» افتح «إدارة الإشعارات». مع «ساعات الهدوء» لا صوت ليلًا، وتوقف هناك كل إشعار لا تريده.',
    ],
    guide: 'reminders',
  },
  alert: {
    text: [
      'در «هشدارها» دکمه‌ی + را بزن و بگو چه چیزی را زیر نظر بگیرم: قیمت دلار و طلا، موجودی یک حساب یا یک بودجه. وقتی به عددت رسید، خبرت می‌کنم.',
      'On “Alerts”, tap + and say what to watch: the price of the dollar or of gold, the balance of an account or a budget. I tell you once it reaches your number.',
      'في «التنبيهات» اضغط + وقل ماذا أراقب: سعر الدولار أو الذهب، أو رصيد حساب، أو ميزانية. وأخبرك حين يبلغ رقمك.',
    ],
    guide: 'hoshdar',
  },
  'edit-alert': {
    text: [
      'در «هشدارها» رویش بزن تا عددش را عوض کنی، یا آن را به کنار بکش تا حذف شود.',
      'On “Alerts”, tap it to change its number, or swipe it aside to delete it.',
      'في «التنبيهات» اضغط عليه لتغيير رقمه، أو اسحبه جانبًا لحذفه.',
    ],
    guide: 'hoshdar',
  },
  reports: {
    text: [
      'در «گزارش‌ها»: «روایت» ماه یا سال را برایت تعریف می‌کند و «جزئیات» نمودار و رقم دارد. مقایسه را همین‌جا هم می‌توانی بپرسی، مثلاً: امسال نسبت به پارسال چقدر خرج کردیم؟',
      'On “Reports”: “Story” tells you a period, “Details” has charts and figures. You can also ask me to compare, such as: how much did we spend this year against last year?',
      'في «التقارير»: «الحكاية» تروي لك المدة، و«التفاصيل» فيها رسوم وأرقام. ويمكنك أن تطلب مني المقارنة أيضًا، مثلًا: كم صرفنا هذه السنة مقارنة بالماضية؟',
    ],
    guide: 'reports',
  },
  'spent-each-day': {
    text: [
      'در «تراکنش‌ها» کنار هر روز جمع همان روز هست؛ جمع هر ماه را «گزارش‌ها» نشان می‌دهد.',
      '“Transactions” shows beside each day what it cost; “Reports” shows each month.',
      'تعرض «المعاملات» بجانب كل يوم مجموع ما صُرف فيه، و«التقارير» مجموع كل شهر.',
    ],
    guide: 'transactions',
  },
  export: {
    text: [
      'بله. در «تراکنش‌ها» «خروجی» را بزن و اکسل یا پی‌دی‌اف و بازه‌ی زمانی را انتخاب کن؛ فایلش را می‌توانی بفرستی یا چاپ کنی. برای گزارش ماه، در «گزارش‌ها» «خروجی گزارش» هست.',
      'Yes. On “Transactions”, tap “Export” and choose Excel or PDF and the time range: the file can be sent or printed. For the report of a month there is “Export report” on “Reports”.',
      'نعم. في «المعاملات» اضغط «تصدير» واختر إكسل أو PDF والنطاق الزمني، ثم أرسل الملف أو اطبعه. ولتقرير الشهر هناك «تصدير التقرير» في «التقارير».',
    ],
    guide: 'reports',
  },
  search: {
    text: [
      'همه‌ی آنچه ثبت شده در «تراکنش‌ها» است: نامش را جست‌وجو کن، یا با «فیلترها» دنبال مبلغ، دسته، حساب یا تاریخ بگرد. از من هم می‌توانی بپرسی.',
      'All that was recorded is on “Transactions”: search for its name, or use “Filters” for amount, category, account or date. You can also ask me.',
      'كل ما سُجّل موجود في «المعاملات»: ابحث عن الاسم، أو استخدم «عوامل التصفية» للمبلغ أو الفئة أو الحساب أو التاريخ. ويمكنك أن تسألني أيضًا.',
    ],
    guide: 'transactions',
  },
  dark: {
    text: [
      'بله. در «پروفایل»، «تم تیره» را روشن کن.',
      'Yes. In “Profile”, switch on “Dark theme”.',
      'نعم. في «الملف الشخصي» فعّل «المظهر الداكن».',
    ],
    guide: 'app-tour',
  },
  'text-size': {
    text: [
      'اندازه‌ی نوشته‌ها از خود گوشی می‌آید: در تنظیمات گوشی یا مرورگر، متن را درشت‌تر کن تا وارنو هم درشت شود.',
      'The size of the text comes from your phone: choose a larger one in the settings of your phone or browser, and Varnu follows.',
      'حجم الكتابة يأتي من هاتفك: كبّر الخط في إعدادات الهاتف أو المتصفح، ويتبعه وارنو.',
    ],
    guide: 'app-tour',
  },
  language: {
    text: [
      'در «پروفایل»، «زبان» را باز کن: فارسی، انگلیسی یا عربی. نام‌هایی که خودت نوشته‌ای همان‌طور می‌مانند.',
      'In “Profile”, open “Language”: Persian, English or Arabic. Names that you wrote yourself stay as they are.',
      'في «الملف الشخصي» افتح «اللغة»: الفارسية أو الإنجليزية أو العربية. أما الأسماء التي كتبتها بنفسك فتبقى كما هي.',
    ],
    guide: 'app-tour',
  },
  calendar: {
    text: [
      'تاریخ‌ها در وارنو شمسی‌اند و تقویم دیگری ندارد. اگر نام ماه‌ها به خط دیگری است، در «پروفایل» «زبان» را فارسی کن.',
      'All dates in Varnu follow the Persian calendar; it has no other one. Under “Language” in “Profile” you choose in which letters the months are written.',
      'كل التواريخ في وارنو بالتقويم الشمسي، ولا تقويم آخر فيه. ومن «اللغة» في «الملف الشخصي» تختار بأي حروف تُكتب الأشهر.',
    ],
    guide: 'app-tour',
  },
  currency: {
    text: [
      'به همان واحدی بنویس که کنار مبلغ‌هایت می‌بینی. اگر بگویی تومان یا ریال، خودم درستش می‌کنم. برای عوض کردن واحد، در «پروفایل» «ارز پیش‌فرض» را باز کن.',
      'Write in the unit that you see beside your amounts. If you say toman or rial, I convert it. To change the unit, open “Default currency” in “Profile”.',
      'اكتب بالوحدة التي تراها بجانب مبالغك. وإن قلت تومان أو ريال فأنا أحوّل. ولتغيير الوحدة افتح «العملة الافتراضية» في «الملف الشخصي».',
    ],
    guide: 'getting-started',
  },
  'hide-amounts': {
    text: [
      'در «خانه» دکمه‌ی «پنهان کردن مبلغ» را بزن؛ همه‌ی رقم‌ها پوشیده می‌شود تا دوباره بزنی.',
      'Tap “Hide amounts” on “Home”: every figure is covered until you tap it again.',
      'اضغط «إخفاء المبالغ» في «الرئيسية»: تُغطى كل الأرقام حتى تضغطه ثانية.',
    ],
    guide: 'app-tour',
  },
  lock: {
    text: [
      'بله. در «پروفایل»، «امنیت و ورود» را باز کن و «ورود بیومتریک» را روشن کن؛ از آن به بعد برنامه فقط با اثر انگشت یا چهره‌ی تو باز می‌شود.',
      'Yes. In “Profile”, open “Security & login” and switch on “Biometric login”. From then on the app opens only with your fingerprint or face.',
      'نعم. في «الملف الشخصي» افتح «الأمان وتسجيل الدخول» وفعّل «تسجيل الدخول البيومتري»، فلا يفتح التطبيق بعدها إلا ببصمتك أو وجهك.',
    ],
    guide: 'profile-security',
  },
  'secrets-of-cards': {
    text: [
      'رمز کارت‌ها را وارنو نمی‌داند و جایی هم نگه نمی‌دارد. اگر یادت رفته، از بانک بپرس.',
      'Varnu does not know the PIN of your cards, nor keeps it anywhere. If you forgot it, ask your bank.',
      'وارنو لا يعرف أرقام بطاقاتك السرية ولا يحفظها. إن نسيتها فاسأل بنكك.',
    ],
  },
  'change-password': {
    text: [
      'در «پروفایل»، «امنیت و ورود» را باز کن؛ «تغییر رمز عبور» آنجاست.',
      'In “Profile”, open “Security & login”; “Change password” is there.',
      'في «الملف الشخصي» افتح «الأمان وتسجيل الدخول»؛ «تغيير كلمة المرور» هناك.',
    ],
    guide: 'profile-security',
  },
  'forgotten-password': {
    text: [
      'با کد پیامکی وارد شو؛ رمز لازم نیست. بعد در «امنیت و ورود»، «فراموشی رمز عبور» را بزن و رمز تازه بگذار.',
      'Sign in with a code by SMS, without the password. Then tap “Forgot password” under “Security & login” and set a new one.',
      'ادخل برمز الرسالة دون كلمة المرور. ثم اضغط «نسيت كلمة المرور» في «الأمان وتسجيل الدخول» وضع واحدة جديدة.',
    ],
    guide: 'profile-security',
  },
  'new-phone': {
    text: [
      'روی گوشی تازه با همان شماره وارد شو؛ همه چیز برمی‌گردد و چیزی از بین نمی‌رود. پیش از کنار گذاشتن گوشی قدیمی، در «پروفایل» «همگام‌سازی» را نگاه کن که چیزی منتظر فرستادن نباشد.',
      'Sign in on the new phone with the same number: everything comes back and nothing is lost. Before you put the old one away, see under “Sync” in “Profile” that nothing waits to be sent.',
      'سجّل الدخول في الهاتف الجديد بالرقم نفسه، فيعود كل شيء ولا يضيع شيء. وقبل ترك القديم انظر في «المزامنة» ضمن «الملف الشخصي» أن لا شيء ينتظر الإرسال.',
    ],
    guide: 'profile-security',
  },
  'lost-phone': {
    text: [
      'از دستگاه دیگری با همان شماره وارد شو؛ دفترت آنجاست. بعد در «جلسه‌های فعال»، «خروج از همه‌ی دستگاه‌های دیگر» را بزن تا کسی با گوشی گم‌شده چیزی نبیند.',
      'Sign in on another device with the same number: your books are there. Then tap “Sign out of all other devices” under “Active sessions”, so that nobody sees anything on the lost one.',
      'سجّل الدخول من جهاز آخر بالرقم نفسه فتجد دفترك. ثم اضغط «الخروج من كل الأجهزة الأخرى» في «الجلسات النشطة» كي لا يرى أحد شيئًا في المفقود.',
    ],
    guide: 'profile-security',
  },
  'new-number': {
    text: [
      'از بخش «پشتیبانی» بنویس تا شماره‌ی حسابت را عوض کنند. تا آن وقت با شماره‌ی قبلی وارد شو.',
      'Write to “Support”, who change the number of your account. Until then sign in with the old one.',
      'اكتب إلى «الدعم» ليغيروا رقم حسابك. وحتى ذلك الحين سجّل الدخول بالرقم القديم.',
    ],
    guide: 'profile-security',
  },
  leaving: {
    text: [
      'از بخش «پشتیبانی» بنویس تا حسابت را ببندند. آنچه ثبت کرده‌ای نزد وارنو می‌ماند. هر چه لازم داری، پیش از آن با «خروجی» بردار.',
      'Write to “Support”, who close your account. What you recorded stays with Varnu. Take along what you need with “Export” first.',
      'اكتب إلى «الدعم» ليغلقوا حسابك. ويبقى ما سجّلته لدى وارنو. وخذ ما تحتاج إليه قبل ذلك بـ«تصدير».',
    ],
    guide: 'profile-security',
  },
  'log-out': {
    text: [
      'در پایین «پروفایل»، «خروج از حساب» را بزن. آنچه ثبت کرده‌ای با ورود دوباره برمی‌گردد.',
      'Tap “Log out” at the end of “Profile”. What you recorded comes back when you sign in again.',
      'اضغط «تسجيل الخروج» أسفل «الملف الشخصي». ويعود ما سجّلته حين تدخل ثانية.',
    ],
    guide: 'profile-security',
  },
  offline: {
    text: [
      'بله. بدون اینترنت هم همه چیز را می‌بینی و ثبت می‌کنی؛ وقتی وصل شدی خودش فرستاده می‌شود. فقط برای پرسیدن از من باید آنلاین باشی.',
      'Yes. Without the internet you see and record everything as always, and it is sent once you are online. Only to ask me you need a connection.',
      'نعم. ترى كل شيء وتسجّله دون إنترنت، ويُرسل تلقائيًا حين تتصل. لكن سؤالي أنا يحتاج إلى اتصال.',
    ],
    guide: 'offline-sync',
  },
  sync: {
    text: [
      'در «پروفایل»، «همگام‌سازی» را باز کن و «همگام‌سازی اکنون» را بزن؛ همان‌جا می‌بینی چه چیزی منتظر است.',
      'In “Profile”, open “Sync” and tap “Sync now”; there you also see what is waiting.',
      'في «الملف الشخصي» افتح «المزامنة» واضغط «زامن الآن»؛ وترى هناك ما ينتظر.',
    ],
    guide: 'offline-sync',
  },
  free: {
    text: [
      'در این برنامه جایی برای پرداخت نیست؛ از همه‌ی بخش‌هایش همین‌طور استفاده می‌کنی.',
      'There is nothing to pay for in this app: you use all of it as it is.',
      'لا يوجد في هذا التطبيق ما تدفع مقابله؛ تستخدم كل أقسامه كما هي.',
    ],
  },
  privacy: {
    text: [
      'در برنامه هیچ‌کس این دفتر را نمی‌بیند، مگر این که با شماره‌ی تو وارد شود؛ نسخه‌ای از آن روی سرور وارنو نگه داشته می‌شود. کد ورود و رمزت را به کسی نده. متن پیامک‌های بانک از گوشی‌ات بیرون نمی‌رود. پرسشی را که نفهمم، گردانندگان وارنو بی‌نام می‌خوانند تا یادش بگیرم.',
      'In the app nobody sees these books unless they sign in with your number; a copy is kept on Varnu’s server. Give nobody your code or your password. The text of your bank’s messages never leaves your phone. What I don’t understand is read at Varnu’s office without names, so that I can learn it.',
      'في التطبيق لا أحد يرى هذا الدفتر إلا من يدخل برقمك، وتُحفظ نسخة منه على خادم وارنو. لا تعطِ أحدًا رمز الدخول أو كلمة مرورك. ونص رسائل البنك لا يغادر هاتفك. وما لا أفهمه من أسئلة يقرؤه مكتب وارنو بلا أسماء كي أتعلمه.',
    ],
    guide: 'profile-security',
  },
  'no-access-to-banks': {
    text: [
      'نه. وارنو به حساب بانکی‌ات وصل نیست و نمی‌تواند پولی بپردازد، جابه‌جا کند یا بردارد؛ فقط آنچه را می‌گویی می‌نویسد.',
      'No. Varnu is not connected to your bank and cannot pay, move or take any money: it only writes down what you tell it.',
      'لا. وارنو غير متصل ببنكك ولا يستطيع دفع مال أو نقله أو سحبه؛ هو يكتب ما تخبره به فقط.',
    ],
  },
  together: {
    text: [
      'بله، اگر روی گوشی خودش با شماره‌ی تو وارد شود، همین دفتر را می‌بیند و در آن می‌نویسد. اگر هر کس دفتر خودش را می‌خواهد، در «دنگ» یک گروه بساز و خرج‌های مشترک را آنجا بنویس.',
      'Yes, if they sign in on their own phone with your number, they see these books and write in them. If each wants their own, keep the shared costs together on “Dong”.',
      'نعم، إذا دخل من هاتفه برقمك يرى هذا الدفتر ويكتب فيه. وإن أراد كل منكما دفتره، فاكتبا المصاريف المشتركة معًا في «دونغ».',
    ],
    guide: 'dong',
  },
  'hide-from-others': {
    text: [
      'هر کس با شماره‌ی تو وارد شود همه‌ی دفتر را می‌بیند و نمی‌شود یک خرج را از او پنهان کرد. هدیه را می‌توانی بعد از آن که دادی ثبت کنی.',
      'Whoever signs in with your number sees all of these books; a single expense cannot be hidden from them. A present can be recorded once you have given it.',
      'من يدخل برقمك يرى الدفتر كله، ولا يمكن إخفاء مصروف واحد عنه. ويمكنك تسجيل الهدية بعد تقديمها.',
    ],
  },
  devices: {
    text: [
      'بله. وارنو در مرورگر باز می‌شود: روی کامپیوتر، تبلت، آیفون و اندروید. با همان شماره وارد شو تا همین دفتر را ببینی.',
      'Yes. Varnu opens in the browser, on a computer, a tablet, an iPhone or an Android phone. Sign in with the same number to see the same books.',
      'نعم. وارنو يفتح في المتصفح، على الكمبيوتر والتابلت والآيفون وأندرويد. سجّل الدخول بالرقم نفسه لترى الدفتر نفسه.',
    ],
    guide: 'app-tour',
  },
  update: {
    text: [
      'نسخه‌ی تازه خودش می‌آید. برنامه را ببند و دوباره باز کن تا روی آن بروی.',
      'A new version comes by itself. Close the app and open it again to use it.',
      'النسخة الجديدة تأتي تلقائيًا. أغلق التطبيق وافتحه ثانية لاستخدامها.',
    ],
  },
  widget: {
    text: [
      'در «پروفایل»، «ویجت صفحه‌ی اصلی» را باز کن و بگو چه چیزی روی صفحه‌ی گوشی‌ات دیده شود.',
      'In “Profile”, open “Home screen widget” and say what your phone’s screen is to show.',
      'في «الملف الشخصي» افتح «أداة الشاشة الرئيسية» وقل ماذا يُعرض على شاشة هاتفك.',
    ],
    guide: 'app-tour',
  },
  'home-layout': {
    text: [
      'ته صفحه‌ی خانه «چیدمان کامل» را باز کن؛ کارت‌ها را جابه‌جا، کم یا اضافه کن.',
      'At the end of home, open “Full layout”: move cards, take them away or add new ones.',
      'في نهاية الصفحة الرئيسية افتح «التخطيط الكامل»: حرّك البطاقات أو احذفها أو أضف غيرها.',
    ],
    guide: 'app-tour',
  },
  support: {
    text: [
      'در «پشتیبانی» بنویس چه شده؛ همکارانم همان‌جا جواب می‌دهند.',
      'Write to “Support” what happened: my colleagues answer there.',
      'اكتب إلى «الدعم» ماذا حدث، ويجيبك زملائي هناك.',
    ],
    guide: 'app-tour',
  },
  voice: {
    text: [
      'هنوز صدا را نمی‌فهمم. میکروفون صفحه‌کلید گوشی را بزن و حرف بزن؛ خودش برایم می‌نویسد. جواب‌هایم را هم می‌توانی با «خواندن جواب» بشنوی.',
      'I don’t understand speech yet. Tap the microphone of your phone’s keyboard and speak: it writes for you. You can listen to my answers with “Read the answer”.',
      'لا أفهم الصوت بعد. اضغط ميكروفون لوحة مفاتيح هاتفك وتكلم فيكتب لك. ويمكنك سماع إجاباتي بـ«قراءة الإجابة».',
    ],
  },
  prices: {
    text: [
      'قیمت‌ها همان‌هایی‌اند که در «نمای بازار» می‌بینی: طلا، سکه، ارز و رمزارز به نرخ روز.',
      'The prices are those of “Market view”: gold, coins, currencies and crypto at the rates of the day.',
      'الأسعار هي التي تراها في «أسعار السوق»: الذهب والمسكوكات والعملات بأسعار اليوم.',
    ],
    guide: 'price-board',
  },
};
