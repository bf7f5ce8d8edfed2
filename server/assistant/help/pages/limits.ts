import type { HelpPage } from '../page.ts';

/** What works by itself, what works otherwise than people expect, and what does not work at all. */
export const limits: Readonly<Record<string, HelpPage>> = {
  backup: {
    text: [
      'لازم نیست کاری بکنی: هر چه ثبت می‌کنی هم روی این گوشی می‌ماند و هم در حسابت در وارنو، و با ورود با همین شماره برمی‌گردد. اگر نسخه‌ای برای خودت می‌خواهی، در «تراکنش‌ها» «خروجی» را بزن.',
      'There is nothing to do: whatever you record is kept on this phone and in your account with Varnu, and comes back when you sign in with the same number. For a copy of your own, tap “Export” on “Transactions”.',
      'لا حاجة لفعل شيء: كل ما تسجّله يُحفظ على هذا الهاتف وفي حسابك لدى وارنو، ويعود حين تدخل بالرقم نفسه. وإن أردت نسخة لك فاضغط «تصدير» في «المعاملات».',
    ],
    guide: 'offline-sync',
  },
  'only-looking': {
    text: [
      'فقط دیدن نمی‌شود: هر کس با شماره‌ی تو وارد شود می‌تواند چیزی را هم عوض کند. برای این که فقط ببیند، از «تراکنش‌ها» «خروجی» بگیر و برایش بفرست.',
      'There is no such thing as only looking: whoever signs in with your number can change things, too. To let somebody see the books, send them an “Export” of “Transactions”.',
      'لا يمكن الاكتفاء بالعرض: من يدخل برقمك يستطيع التغيير أيضًا. ولكي يرى فقط أرسل إليه «تصدير» من «المعاملات».',
    ],
  },
  'other-cheque': {
    text: [
      'در «مدیریت چک» چک قبلی را باز کن و با «تغییر وضعیت چک» باطلش کن؛ بعد چک تازه را با + ثبت کن. اگر فقط تاریخش عوض شده، همان را ویرایش کن.',
      'Open the old cheque on “Cheque management” and void it with “Change cheque status”; then record the new one with +. If only the date changed, edit it.',
      'افتح الشيك القديم في «إدارة الشيكات» وألغه بـ«تغيير حالة الشيك»، ثم سجّل الجديد بزر +. وإن تغيّر التاريخ فقط فعدّله.',
    ],
    guide: 'chek',
  },
  'debt-in-parts': {
    text: [
      'در «اقساط» با + آن را به‌عنوان «طلب قسطی» بنویس: چند ماه و هر ماه چقدر. هر بار که پول رسید ثبتش کن تا مانده معلوم باشد.',
      'On “Installments”, tap + and enter it as an “Installment receivable”: how many months, and how much each. Record each payment, and you see what is left.',
      'في «الأقساط» اضغط + واكتبه «مستحقات بالتقسيط»: كم شهرًا وكم كل شهر. وسجّل كل دفعة لترى الباقي.',
    ],
    guide: 'aghsat',
  },
  'borrowed-money': {
    text: [
      'درآمد نیست؛ بدهی است. همین‌جا بگو، مثلاً: از مینا ۲ میلیون قرض گرفتم. یا در «طلب و بدهی» با + «بدهیِ من» را انتخاب کن.',
      'It is no income but a debt. Tell me here, such as: I borrowed 2 million from Mina. Or tap + on “Debts & credits” and choose “I owe them”.',
      'ليس دخلًا بل دين. قل لي هنا مثلًا: اقترضت مليونين من مينا. أو اضغط + في «الديون والمستحقات» واختر «عليّ له».',
    ],
    guide: 'talab',
  },
  'temporary-budget': {
    text: [
      'وقتی بودجه می‌سازی، «بودجه‌ی موقت» را روشن کن و بگو از کی تا کی؛ بودجه‌ی ماه‌های دیگر همان می‌ماند.',
      'When you make the budget, turn on “Temporary budget” and say from when to when. The other months keep theirs.',
      'حين تنشئ الميزانية فعّل «ميزانية مؤقتة» وحدد من متى إلى متى. وتبقى ميزانية الأشهر الأخرى كما هي.',
    ],
    guide: 'budgets',
  },
  'budget-warning': {
    text: [
      'بله. در «بودجه‌ها» با + برای آن دسته سقفی بگذار؛ وقتی نزدیکش می‌شوی خبرت می‌کنم، و وقتی از آن رد شوی هم.',
      'Yes. Set a limit for that category with + on “Budgets”: I tell you when you come near it, and again when you pass it.',
      'نعم. ضع حدًا لتلك الفئة بزر + في «الميزانيات»؛ أخبرك حين تقترب منه وحين تتجاوزه.',
    ],
    guide: 'budgets',
  },
  'budget-next-month': {
    text: [
      'بودجه هر ماه از نو شروع می‌شود؛ آنچه خرج نشده به ماه بعد اضافه نمی‌شود.',
      'A budget starts afresh each month: what was not spent is not added to the next one.',
      'الميزانية تبدأ من جديد كل شهر، وما لم يُصرف لا يضاف إلى الشهر التالي.',
    ],
    guide: 'budgets',
  },
  'from-other-apps': {
    text: [
      'از برنامه‌ی دیگر یا فایل اکسل چیزی وارد نمی‌شود. لازم هم نیست گذشته را بنویسی: موجودی امروز هر حساب را وارد کن و از همین امروز ادامه بده.',
      'Nothing can be brought in from another app or an Excel file. You need not enter the past: enter today’s balance of each account and go on from here.',
      'لا يمكن استيراد شيء من تطبيق آخر أو ملف إكسل. ولا حاجة لكتابة الماضي: اكتب رصيد اليوم لكل حساب وتابع من هنا.',
    ],
    guide: 'getting-started',
  },
  'change-several': {
    text: [
      'در «تراکنش‌ها» انگشتت را روی یکی نگه دار تا چند تا را با هم انتخاب کنی؛ آن‌ها را یکجا حذف یا تقسیم می‌کنی. حساب یا مبلغ هر کدام را باید جدا عوض کنی.',
      'Hold one on “Transactions” to choose several: you can delete or split them at once. Account and amount are changed one by one.',
      'اضغط مطولًا على واحدة في «المعاملات» لاختيار عدة: يمكنك حذفها أو تقسيمها معًا. أما الحساب والمبلغ فيُغيَّران واحدة واحدة.',
    ],
    guide: 'transactions',
  },
  'in-dollars': {
    text: [
      'در فرم تراکنش حساب دلاری‌ات را انتخاب کن و تأیید کن که مبلغ به دلار است. در «گزینه‌های پیشرفته» هم می‌توانی «ارز» را عوض کنی.',
      'In the form of the transaction choose your account in dollars and confirm that the amount is in dollars. “Currency” can also be changed under “Advanced options”.',
      'في نموذج المعاملة اختر حسابك بالدولار وأكّد أن المبلغ بالدولار. ويمكنك أيضًا تغيير «العملة» في «خيارات متقدمة».',
    ],
    guide: 'transactions',
  },
  'foreign-currency': {
    text: [
      'یک «حساب جدید» بساز و «ارزِ حساب» را دلار بگذار؛ پولت همان دلار می‌ماند و ارزشش به تومان کنارش می‌آید.',
      'Make a “New account” and set its “Account currency” to dollars: your money stays in dollars, with its worth in toman beside it.',
      'أنشئ «حساب جديد» واجعل «عملة الحساب» الدولار: يبقى مالك بالدولار، وبجانبه قيمته بالتومان.',
    ],
    guide: 'bank-accounts',
  },
  'prices-differ': {
    text: [
      'قیمت‌ها نرخ روز بازار است و در طول روز تازه می‌شود. طلافروش اجرت، سود و مالیات را هم حساب می‌کند، و موقع خرید از تو کمتر می‌دهد؛ برای همین فرق دارد.',
      'The prices are those of the market and are renewed during the day. A shop adds its work, profit and tax, and pays less when it buys from you: hence the difference.',
      'الأسعار أسعار السوق وتتجدد خلال اليوم. والصائغ يضيف أجرته وربحه والضريبة، ويدفع أقل حين يشتري منك، ولذلك تختلف.',
    ],
    guide: 'price-board',
  },
  'suggested-category': {
    text: [
      'دسته فقط یک پیشنهاد است. تراکنش را باز کن و دسته‌ی درست را انتخاب کن؛ دفعه‌های بعد همان را پیشنهاد می‌دهم.',
      'The category is only a suggestion. Open the transaction and choose the right one, which will then be suggested for the like.',
      'الفئة مجرد اقتراح. افتح المعاملة واختر الفئة الصحيحة، وسأقترحها في المرات القادمة.',
    ],
    guide: 'categories',
  },
  memory: {
    text: [
      'گفتگوها می‌ماند و می‌توانی پاکشان کنی. اگر چیزی را باید یادم بماند، بگو: یادت باشه… آن را در «چیزهایی که یادم هست» می‌بینی و می‌توانی حذفش کنی.',
      'Conversations are kept, and you can delete them. What I should remember you tell me with: remember that… You see and delete it under “What I remember”.',
      'المحادثات تبقى ويمكنك حذفها. وما تريدني أن أتذكره قله لي: تذكر أن… وتراه وتحذفه في «ما أتذكره».',
    ],
  },
  trouble: {
    text: [
      'برنامه را ببند و دوباره باز کن؛ چیزی که ثبت کرده‌ای از بین نمی‌رود. اگر باز هم همین بود، در «پشتیبانی» بنویس چه شد.',
      'Close the app and open it again: nothing that you recorded is lost. If it happens again, write to “Support”.',
      'أغلق التطبيق وافتحه ثانية؛ لا يضيع ما سجّلته. وإن تكرر ذلك فاكتب إلى «الدعم».',
    ],
    guide: 'app-tour',
  },
  'whole-begin': {
    text: [
      'سه قدم: اول در خانه «حساب جدید» را بزن و موجودی امروزت را بنویس. بعد هر خرجی کردی همین‌جا بگو. آخر هم برای چیزی که بیشتر خرجش می‌کنی بودجه بگذار. گذشته را لازم نیست وارد کنی.',
      'Three steps: on home, tap “New account” and enter today’s balance. Then tell me here whatever you spend. Last, set a budget for what you spend most on. You need not enter the past.',
      'ثلاث خطوات: في الرئيسية اضغط «حساب جديد» واكتب رصيد اليوم. ثم أخبرني هنا بكل ما تصرفه. وأخيرًا ضع ميزانية لأكثر ما تصرف عليه. ولا حاجة لإدخال الماضي.',
    ],
    guide: 'getting-started',
  },
  friends: {
    text: [
      'در «دعوت از دوستان» کدت را بفرست؛ وقتی دوستت از وارنو استفاده کند، اعتبار می‌گیری.',
      'Send your code from “Invite friends”. You earn credit once your friend uses Varnu.',
      'أرسل رمزك من «دعوة الأصدقاء»، وتكسب رصيدًا حين يستخدم صديقك وارنو.',
    ],
    guide: 'kifpool',
  },
  profile: {
    text: [
      'بالای صفحه‌ی خانه روی عکس یا نامت بزن تا «پروفایل» باز شود؛ نام و عکس را همان‌جا عوض می‌کنی.',
      'Tap your photo or name at the top of home to open “Profile”, where you change both.',
      'اضغط على صورتك أو اسمك أعلى الرئيسية لفتح «الملف الشخصي»، وهناك تغيّر الاسم والصورة.',
    ],
    guide: 'profile-security',
  },
  'which-category': {
    text: [
      'دسته را وارنو خودش پیشنهاد می\u200cدهد؛ هر کدام را که به نظرت درست\u200cتر است انتخاب کن، مهم این است که همیشه همان باشد. درآمد هم دسته\u200cهای خودش را دارد، و اگر دسته\u200cای نیست، در «دسته\u200cبندی\u200cها» بسازش.',
      'Varnu suggests the category: choose the one that seems right to you, and stay with it. Income has categories of its own, and what is missing you make on “Categories”.',
      'يقترح وارنو الفئة؛ اختر ما تراه أنسب والزمه دائمًا. وللدخل فئاته أيضًا، وما ينقص تنشئه في «الفئات».',
    ],
    guide: 'categories',
  },
  'lock-off': {
    text: [
      'در «پروفایل»، «امنیت و ورود» را باز کن و «ورود بیومتریک» را خاموش کن. زمان قفل شدن را نمی\u200cشود دیرتر کرد.',
      'In “Profile”, open “Security & login” and switch off “Biometric login”. It cannot be made to lock later.',
      'في «الملف الشخصي» افتح «الأمان وتسجيل الدخول» وأوقف «تسجيل الدخول البيومتري». ولا يمكن تأخير القفل.',
    ],
    guide: 'profile-security',
  },
  bell: {
    text: [
      'زنگوله «اعلان\u200cها»ست؛ وقتی روشن است یعنی خبر تازه\u200cای داری، مثل سررسیدی که نزدیک است. رویش بزن و بخوان تا خاموش شود.',
      'The bell is “Notifications”. It is lit when there is something new, such as a payment that is due soon. Tap it and read, and it goes out.',
      'الجرس هو «الإشعارات». يضيء حين يكون هناك جديد، كاستحقاق قريب. اضغطه واقرأ فينطفئ.',
    ],
    guide: 'reminders',
  },
  'month-start': {
    text: [
      'گزارش\u200cها و بودجه\u200cها با ماه تقویم پیش می\u200cروند. ولی اگر در «پروفایل» زیر «مشخصات مالی» روز حقوقت را بگویی، برنامه\u200cی ماه از حقوق تا حقوق حساب می\u200cشود.',
      'Reports and budgets follow the calendar month. Once you enter your payday under “Financial details” in “Profile”, the plan of the month runs from payday to payday.',
      'التقارير والميزانيات تتبع الشهر التقويمي. لكن إن أدخلت يوم راتبك في «التفاصيل المالية» ضمن «الملف الشخصي»، سارت خطة الشهر من راتب إلى راتب.',
    ],
    guide: 'plan',
  },
  'total-of-accounts': {
    text: [
      'یک حساب را نمی\u200cشود از جمع موجودی\u200cها بیرون گذاشت. می\u200cتوانی با «پنهان کردن مبلغ» رقم\u200cها را بپوشانی، یا پولش را در «هدف\u200cهای پس\u200cانداز» کنار بگذاری تا خرجش نکنی.',
      'An account cannot be left out of the total. You can cover the figures with “Hide amounts”, or put the money aside under “Savings goals”, so that you don’t spend it.',
      'لا يمكن إخراج حساب من مجموع الأرصدة. يمكنك تغطية الأرقام بـ«إخفاء المبالغ»، أو تخصيص المال في «أهداف التوفير» كي لا تصرفه.',
    ],
    guide: 'hadaf',
  },
  'sold-asset': {
    text: [
      'در «دارایی\u200cها» دکمه\u200cی + را بزن و «فروش دارایی» را انتخاب کن؛ هم از طلایت کم می\u200cشود و هم پولش به حسابت می\u200cرود. درآمد جدا ثبت نکن. همین\u200cجا هم بگو چقدر فروختی و چند.',
      'On “Assets”, tap + and choose “Sell an asset”: it leaves your assets, and the money goes to your account. Record no income beside it. You can also tell me here how much you sold, and for what price.',
      'في «الأصول» اضغط + واختر «بيع أصل»: ينقص من أصولك ويذهب ثمنه إلى حسابك. لا تسجّل دخلًا معه. ويمكنك أن تقول لي هنا كم بعت وبكم.',
    ],
    guide: 'daraei',
  },
  'reminder-by-distance': {
    text: [
      'یادآور فقط روز و ساعت می\u200cشناسد، نه کیلومتر. حساب کن چند ماه دیگر به آن می\u200cرسی و بگو همان وقت یادت بیندازم.',
      'A reminder knows days and hours, no distance. Work out in how many months you get there, and tell me to remind you then.',
      'التذكير يعرف اليوم والساعة لا المسافة. احسب بعد كم شهر تبلغها وقل لي أن أذكّرك حينها.',
    ],
    guide: 'reminders',
  },
  'each-or-total': {
    text: [
      'هر دو درست است. اگر می\u200cخواهی بدانی هر کدام چقدر بود، یکی\u200cیکی بگو؛ اگر فقط جمع روز مهم است، شب یک بار ثبتش کن، نقد و کارت را جدا تا موجودی\u200cها درست بماند.',
      'Both are fine. To know what each was, tell me one by one. If only the day’s total matters, record it once in the evening, cash and card apart, so that the balances stay right.',
      'كلاهما صحيح. إن أردت معرفة كل واحدة فقلها واحدة واحدة. وإن كان المجموع يكفي فسجّله مرة مساءً، النقد والبطاقة منفصلين كي تبقى الأرصدة صحيحة.',
    ],
    guide: 'transactions',
  },
  'message-without-result': {
    text: [
      'در «صندوق پیامک\u200cها» نگاه کن؛ شاید آنجا منتظر تأیید توست. اگر نیست، در «سرشماره\u200cهای پیامک» ببین فرستنده\u200cاش به حسابت وصل است یا نه.',
      'Look into “SMS inbox”: it may wait there for your yes. If not, see in “SMS senders” whether its sender belongs to your account.',
      'انظر في «صندوق الرسائل»، فقد تنتظر موافقتك هناك. وإلا فانظر في «مرسلو الرسائل» هل المرسل مرتبط بحسابك.',
    ],
    guide: 'bank-sms',
  },
  'edit-recurring': {
    text: [
      'در «تراکنش\u200cهای تکرارشونده» بازش کن و عوضش کن یا حذفش کن. آنچه تا حالا ثبت شده همان می\u200cماند؛ فقط از این به بعد فرق می\u200cکند.',
      'Open it on “Recurring transactions” and change or delete it. What was recorded so far stays as it is: only the next ones differ.',
      'افتحها في «المعاملات المتكررة» وعدّلها أو احذفها. ما سُجّل حتى الآن يبقى كما هو، ويتغير القادم فقط.',
    ],
    guide: 'recurring',
  },
  'lost-cheque': {
    text: [
      'اول به بانک خبر بده تا جلوی پرداختش را بگیرد. بعد در «مدیریت چک» بازش کن و با «تغییر وضعیت چک» باطلش کن.',
      'Tell your bank first, so that it is not paid. Then open it on “Cheque management” and void it with “Change cheque status”.',
      'أخبر البنك أولًا ليوقف صرفه. ثم افتحه في «إدارة الشيكات» وألغه بـ«تغيير حالة الشيك».',
    ],
    guide: 'chek',
  },
  'interest-of-loan': {
    text: [
      'بله. وقتی وام را در «اقساط» می\u200cسازی، اصل وام و نرخ سود را بنویس؛ مبلغ هر قسط و کل بازپرداخت خودش حساب می\u200cشود.',
      'Yes. When you add the loan on “Installments”, enter its principal and rate: each installment and the total are worked out for you.',
      'نعم. حين تضيف القرض في «الأقساط» اكتب أصله ونسبة الفائدة، فيُحسب القسط والإجمالي تلقائيًا.',
    ],
    guide: 'aghsat',
  },
  'paid-off-early': {
    text: [
      'قسط\u200cهای مانده را در صفحه\u200cی وام با «ثبت پرداخت» بزن تا تمام شود. اگر بانک تخفیف داده، مبلغی را بنویس که واقعاً دادی.',
      'Record the remaining installments on the page of the loan with “Record payment”. If the bank gave a discount, enter what you really paid.',
      'سجّل الأقساط الباقية في صفحة القرض بـ«تسجيل الدفع» حتى ينتهي. وإن خفّض البنك المبلغ فاكتب ما دفعته فعلًا.',
    ],
    guide: 'aghsat',
  },
  'no-messages-to-others': {
    text: [
      'من به کسی پیام نمی\u200cدهم. ولی می\u200cتوانم به خودت یادآوری کنم، مثلاً: شنبه یادم بینداز از رضا پولم را بگیرم.',
      'I write to nobody else. But I can remind you, such as: remind me on Saturday to ask Reza for my money.',
      'أنا لا أراسل أحدًا غيرك. لكن يمكنني تذكيرك، مثلًا: ذكّرني يوم السبت بأن أطلب مالي من رضا.',
    ],
    guide: 'reminders',
  },
  'login-code': {
    text: [
      'یک دقیقه صبر کن و دوباره کد بخواه، و ببین شماره را درست نوشته\u200cای. اگر پیامک\u200cهای تبلیغاتی را بسته\u200cای، شاید جلوی این یکی هم گرفته شده باشد. با رمز هم می\u200cتوانی وارد شوی.',
      'Wait a minute and ask for a new code, and see that the number is right. If you block advertising messages, this one may be blocked, too. You can also sign in with your password.',
      'انتظر دقيقة واطلب رمزًا جديدًا، وتأكد من صحة الرقم. وإن كنت تحظر الرسائل الدعائية فقد تُحظر هذه أيضًا. ويمكنك الدخول بكلمة المرور.',
    ],
    guide: 'profile-security',
  },
  'nothing-there': {
    text: [
      'نگران نباش، آنچه ثبت شده می\u200cماند. اول ببین با همان شماره\u200cی همیشگی وارد شده\u200cای؛ بعد در «پروفایل»، «همگام\u200cسازی» را باز کن و «همگام\u200cسازی اکنون» را بزن. اگر فیلتری روشن است، آن را هم بردار.',
      'Don’t worry: what was recorded is kept. See first that you signed in with your usual number; then open “Sync” in “Profile” and tap “Sync now”. Take off any filter, too.',
      'لا تقلق، ما سُجّل محفوظ. تأكد أولًا أنك دخلت برقمك المعتاد، ثم افتح «المزامنة» في «الملف الشخصي» واضغط «زامن الآن». وأزل أي تصفية مفعّلة.',
    ],
    guide: 'offline-sync',
  },
  'recorded-twice': {
    text: [
      'شاید هم خودت گفته\u200cای و هم از پیامک بانک آمده است. یکی را در «تراکنش\u200cها» باز کن و حذفش کن.',
      'You may have told it, and it also came from a message of your bank. Open one of them in “Transactions” and delete it.',
      'ربما أدخلتها بنفسك وجاءت من رسالة البنك أيضًا. افتح إحداهما في «المعاملات» واحذفها.',
    ],
    guide: 'transactions',
  },
  'more-money': {
    text: [
      'راه پولدار شدن را بلد نیستم، ولی می\u200cتوانم نشان بدهم کجا کمتر خرج کنی و ماهی چقدر می\u200cماند. بپرس: چطور کمتر خرج کنم؟',
      'I don’t know how to get rich, but I can show you where to spend less and what is left each month. Ask me: how can I spend less?',
      'لا أعرف طريق الثراء، لكن يمكنني أن أريك أين تصرف أقل وكم يبقى كل شهر. اسألني: كيف أصرف أقل؟',
    ],
  },
};
