import type { HelpPage } from '../page.ts';

/** Accounts, categories, budgets, goals, and what is owed and owned. */
export const plans: Readonly<Record<string, HelpPage>> = {
  'new-account': {
    text: [
      'در کارت «حساب‌ها»ی خانه، «حساب جدید» را بزن و نام و موجودی امروزش را بنویس. برای کارت، پول نقد و پس‌انداز هر کدام یک حساب بساز.',
      'On the “Accounts” card of home, tap “New account” and enter its name and today’s balance. Make one for each card, for cash and for savings.',
      'في بطاقة «الحسابات» في الرئيسية اضغط «حساب جديد» واكتب اسمه ورصيد اليوم. أنشئ حسابًا لكل بطاقة وللنقد وللتوفير.',
    ],
    guide: 'bank-accounts',
  },
  'delete-account': {
    text: [
      'حساب را باز کن و حذفش کن. تا وقتی تراکنش، وام یا چکی دارد می‌ماند، تا گزارش‌هایت درست باشند.',
      'Open the account and delete it. It stays as long as transactions, loans or cheques belong to it, so that your reports remain true.',
      'افتح الحساب واحذفه. ويبقى ما دامت له معاملات أو قروض أو شيكات، كي تظل تقاريرك صحيحة.',
    ],
    guide: 'bank-accounts',
  },
  'correct-balance': {
    text: [
      'حساب را باز کن، «اصلاح موجودی حساب» را بزن و موجودی درست را بنویس. تراکنش‌هایت همان می‌مانند.',
      'Open the account, tap “Correct account balance” and enter the right one. Your transactions stay as they are.',
      'افتح الحساب واضغط «تصحيح رصيد الحساب» واكتب الرصيد الصحيح. تبقى معاملاتك كما هي.',
    ],
    guide: 'bank-accounts',
  },
  'why-balance-differs': {
    text: [
      'یا تراکنشی ثبت نشده، یا دوبار یا روی حساب دیگری ثبت شده است. تراکنش‌های حساب را با پیامک‌های بانک کنار هم بگذار. اگر پیدا نشد، حساب را باز کن و با «اصلاح موجودی حساب» موجودی درست را بنویس.',
      'A transaction is missing, or was recorded twice or on another account. Hold those of the account against the messages of the bank. If you find none, open the account and enter the right balance with “Correct account balance”.',
      'إما أن معاملة لم تُسجَّل، أو سُجّلت مرتين أو على حساب آخر. قارن معاملات الحساب برسائل البنك. وإن لم تجد شيئًا فافتح الحساب واكتب الرصيد الصحيح عبر «تصحيح رصيد الحساب».',
    ],
    guide: 'bank-accounts',
  },
  'meaning-of-balance': {
    text: [
      'موجودی یا مانده پولی است که الان در حساب‌هایت هست. چک‌ها و قسط‌هایی که هنوز پرداخت نشده‌اند از آن کم نشده‌اند.',
      'The balance is the money that lies in your accounts now. Cheques and installments that are not paid yet are not taken off.',
      'الرصيد هو المال الموجود في حساباتك الآن. ولم تُخصم منه الشيكات والأقساط التي لم تُدفع بعد.',
    ],
    guide: 'bank-accounts',
  },
  'new-category': {
    text: [
      'بله. در «دسته‌بندی‌ها» دکمه‌ی + را بزن و نام، آیکن و رنگش را انتخاب کن. برای دسته‌ای ریزتر، «دسته‌ی والد» را هم بگو.',
      'Yes. On “Categories”, tap + and choose name, icon and colour. For a finer one, choose a “Parent category”, too.',
      'نعم. في «الفئات» اضغط + واختر الاسم والأيقونة واللون. ولفئة أدق اختر «الفئة الرئيسية» أيضًا.',
    ],
    guide: 'categories',
  },
  'edit-category': {
    text: [
      'در «دسته‌بندی‌ها» روی آن بزن تا نامش را عوض یا حذفش کنی. پیش از حذف می‌توانی تراکنش‌هایش را به دسته‌ای دیگر ببری.',
      'Tap it on “Categories” to rename or delete it. Before it is deleted you can move its transactions to another category.',
      'اضغط عليها في «الفئات» لتغيير اسمها أو حذفها. ويمكنك قبل الحذف نقل معاملاتها إلى فئة أخرى.',
    ],
    guide: 'categories',
  },
  'meaning-of-budget': {
    text: [
      'بودجه سقفی است که برای خرج یک دسته در ماه می‌گذاری. اگر از آن رد شوی جلوی خرجت را نمی‌گیرد؛ فقط نشانت می‌دهد چقدر بیشتر شده.',
      'A budget is the limit that you set for what a category costs in a month. It never stops you from spending: it shows how far you are over it.',
      'الميزانية حد تضعه لما تنفقه على فئة في الشهر. لا تمنعك من الإنفاق إن تجاوزتها، بل تُظهر لك مقدار التجاوز.',
    ],
    guide: 'budgets',
  },
  'new-budget': {
    text: [
      'در «بودجه‌ها» دکمه‌ی + را بزن، دسته را انتخاب کن و سقف ماهانه را بنویس. همین‌جا هم می‌توانی بگویی، مثلاً: برای رستوران ۳ میلیون بودجه بگذار.',
      'On “Budgets”, tap +, choose the category and enter the monthly limit. You can also tell me here, such as: set a budget of 3 million for restaurants.',
      'في «الميزانيات» اضغط + واختر الفئة واكتب الحد الشهري. ويمكنك أن تقول لي هنا مثلًا: ضع ميزانية ٣ ملايين للمطاعم.',
    ],
    guide: 'budgets',
  },
  'edit-budget': {
    text: [
      'در «بودجه‌ها» روی آن بزن تا مبلغش را عوض یا حذفش کنی.',
      'Tap it on “Budgets” to change its amount or to delete it.',
      'اضغط عليها في «الميزانيات» لتغيير مبلغها أو حذفها.',
    ],
    guide: 'budgets',
  },
  'new-goal': {
    text: [
      'در «هدف‌های پس‌انداز» دکمه‌ی + را بزن و بگو برای چه و چقدر. هر بار که پولی کنار گذاشتی، هدف را باز کن و به آن اضافه کن.',
      'On “Savings goals”, tap + and say what for and how much. Whenever you set money aside, open the goal and add it.',
      'في «أهداف التوفير» اضغط + وقل لأي شيء وكم. وكلما ادخرت مالًا فافتح الهدف وأضفه.',
    ],
    guide: 'hadaf',
  },
  'find-goal': {
    text: [
      'هدف‌هایت در «هدف‌های پس‌انداز» است؛ از منوی پایین یا بخش‌های دیگر بازش کن. اگر هدفی پیدا نیست، شاید به آن رسیده‌ای و میان تمام‌شده‌هاست.',
      'Your goals are on “Savings goals”, which you find in the bar below or among the other sections. One that is missing there may have been reached.',
      'أهدافك في «أهداف التوفير»، وتجدها في الشريط السفلي أو بين الأقسام الأخرى. والهدف الغائب ربما تحقق.',
    ],
    guide: 'hadaf',
  },
  'edit-goal': {
    text: [
      'هدف را باز کن: با «ویرایش هدف» مبلغ و تاریخش را عوض می‌کنی و با «برداشت از هدف» پولی را که لازم داری برمی‌داری. از فهرست هم می‌توانی حذفش کنی.',
      'Open the goal: “Edit goal” changes its amount and date, and “Withdraw from goal” takes out what you need. You can delete it in the list.',
      'افتح الهدف: «تعديل الهدف» يغيّر مبلغه وتاريخه، و«سحب من الهدف» يُخرج ما تحتاج إليه. ويمكنك حذفه من القائمة.',
    ],
    guide: 'hadaf',
  },
  'shared-goal': {
    text: [
      'بله. هدف را باز کن و «دعوت هم‌پس‌انداز» را بزن؛ هر کس سهم خودش را به آن اضافه می‌کند.',
      'Yes. Open the goal and tap “Invite a co-saver”. Everybody adds their own share.',
      'نعم. افتح الهدف واضغط «دعوة شريك ادخار»، ويضيف كل شخص حصته.',
    ],
    guide: 'hadaf',
  },
  'new-loan': {
    text: [
      'در «اقساط» دکمه‌ی + را بزن و نام وام، مبلغ کل، تعداد قسط‌ها و سررسید اولین قسط را بنویس. هر بار که قسطی دادی، «ثبت پرداخت» را بزن.',
      'On “Installments”, tap + and enter the loan’s name, total, number of installments and first due date. Each time you pay one, tap “Record payment”.',
      'في «الأقساط» اضغط + واكتب اسم القرض ومبلغه وعدد أقساطه وموعد أولها. وكلما دفعت قسطًا فاضغط «تسجيل الدفع».',
    ],
    guide: 'aghsat',
  },
  'loan-payment': {
    text: [
      'خودش کم نمی‌شود: هر بار که قسط را دادی، در «اقساط» بازش کن و «ثبت پرداخت» را بزن. همین‌جا هم می‌توانی بگویی قسط را دادی.',
      'It is not marked by itself: each time you pay one, open the loan on “Installments” and tap “Record payment”. You can also tell me here that you paid.',
      'لا يُحسب تلقائيًا: كلما دفعت قسطًا فافتح القرض في «الأقساط» واضغط «تسجيل الدفع». ويمكنك أيضًا أن تخبرني هنا بأنك دفعت.',
    ],
    guide: 'aghsat',
  },
  'see-loans': {
    text: [
      'همه‌ی وام‌ها در «اقساط» است: یکی را باز کن تا قسط‌های پرداخت‌شده و مانده‌اش را ببینی.',
      'All loans are on “Installments”: open one to see which installments are paid and which are left.',
      'كل القروض في «الأقساط»: افتح أحدها لترى ما دُفع من أقساطه وما بقي.',
    ],
    guide: 'aghsat',
  },
  'edit-loan': {
    text: [
      'در «اقساط» وام را باز کن: آنجا ویرایش یا حذفش می‌کنی، و پرداختی را که اشتباه ثبت شده پس می‌گیری.',
      'Open the loan on “Installments”: there you edit or delete it, and take back a payment that was recorded by mistake.',
      'افتح القرض في «الأقساط»: هناك تعدّله أو تحذفه، وتتراجع عن دفعة سُجّلت بالخطأ.',
    ],
    guide: 'aghsat',
  },
  'loan-or-debt': {
    text: [
      'وام قسط دارد و در «اقساط» نوشته می‌شود: چند قسط و هر کدام کی. پولی که بین تو و یک نفر مانده، چه بدهکار باشی چه طلبکار، جایش «طلب و بدهی» است.',
      'A loan is paid in installments and stands on “Installments”, with the day of each. Money that is open between you and somebody, in either direction, belongs on “Debts & credits”.',
      'القرض يُسدَّد بأقساط ومكانه «الأقساط» بموعد كل قسط. والمال الباقي بينك وبين شخص، لك أو عليك، مكانه «الديون والمستحقات».',
    ],
    guide: 'talab',
  },
  'new-debt': {
    text: [
      'در «طلب و بدهی» دکمه‌ی + را بزن و «به من بدهکارند» یا «بدهیِ من» را انتخاب کن؛ نام و مبلغ را بنویس و اگر خواستی تاریخ پس دادنش را. همین‌جا هم بگو، مثلاً: به رضا ۲ میلیون قرض دادم.',
      'On “Debts & credits”, tap + and choose “They owe me” or “I owe them”. Enter the name, the amount and, if you like, a due date. You can also tell me here, such as: I lent Reza 2 million.',
      'في «الديون والمستحقات» اضغط + واختر «مدينون لي» أو «عليّ له»، واكتب الاسم والمبلغ وموعد السداد إن شئت. ويمكنك أن تقول لي هنا مثلًا: أقرضت رضا مليونين.',
    ],
    guide: 'talab',
  },
  'see-debts': {
    text: [
      'در «طلب و بدهی» همه را می‌بینی: هم کسانی که به تو بدهکارند، هم آنچه خودت بدهکاری.',
      '“Debts & credits” shows them all: who owes you, and what you owe.',
      'كلها في «الديون والمستحقات»: ما لك عند الآخرين وما عليك لهم.',
    ],
    guide: 'talab',
  },
  'debt-payment': {
    text: [
      'در «طلب و بدهی» بازش کن. هر پولی که رد و بدل شد، حتی بخشی از آن، با «پرداخت» یا «دریافت» ثبت می‌شود. اگر اشتباه ثبت کردی، همان پرداخت را حذف کن و مبلغ درست را بنویس؛ مانده خودش درست می‌شود.',
      'Open it on “Debts & credits”. Whatever changes hands, also a part of it, is recorded with “Pay” or “Receive”. If one is wrong, delete that payment and enter the right amount: the rest follows.',
      'افتحه في «الديون والمستحقات». كل مال يُدفع، ولو جزءًا، يُسجَّل بـ«دفع» أو «استلام». وإن أخطأت فاحذف تلك الدفعة واكتب المبلغ الصحيح، فيُصحَّح الباقي.',
    ],
    guide: 'talab',
  },
  'new-cheque': {
    text: [
      'همه‌ی چک‌ها در «مدیریت چک» هستند. برای چک تازه آنجا + را بزن و مبلغ، سررسید و طرف حساب را بنویس؛ چه داده باشی چه گرفته باشی.',
      'All cheques are on “Cheque management”. For a new one, written or received, tap + there and enter amount, due date and the other person.',
      'كل الشيكات في «إدارة الشيكات». لشيك جديد، حررته أو استلمته، اضغط + هناك واكتب المبلغ وموعد الاستحقاق والطرف الآخر.',
    ],
    guide: 'chek',
  },
  'cheque-reminder': {
    text: [
      'در «مدیریت چک» چک را باز کن و در فرمش «روزهای یادآوری» را انتخاب کن: ۷، ۵، ۳ یا ۱ روز قبل از سررسید، یا همان روز. برای روز دیگری به من بگو یادت بیندازم.',
      'Open the cheque on “Cheque management” and choose its “Reminder days” in the form: 7, 5, 3 or 1 day before it is due, or the day itself. For any other day, tell me to remind you.',
      'افتح الشيك في «إدارة الشيكات» واختر «أيام التذكير» في نموذجه: قبل الاستحقاق بـ٧ أو ٥ أو ٣ أيام أو بيوم، أو في اليوم نفسه. ولأي يوم آخر قل لي أن أذكّرك.',
    ],
    guide: 'chek',
  },
  'cheque-cashed': {
    text: [
      'در «مدیریت چک» چک را باز کن و «پاس شد» را بزن؛ موجودی حساب هم همان‌جا درست می‌شود.',
      'Open the cheque on “Cheque management” and tap “Cleared”. The balance of the account follows.',
      'افتح الشيك في «إدارة الشيكات» واضغط «صُرف»، فيتبعه رصيد الحساب.',
    ],
    guide: 'chek',
  },
  'cheque-passed-on': {
    text: [
      'چکی را که گرفته‌ای و به کس دیگری داده‌ای، در «مدیریت چک» باز کن و «پاس شد» را بزن؛ بعد همان مبلغ را از همان حساب، بابت چیزی که با آن پرداختی، خرج ثبت کن.',
      'Open the cheque that you passed on to somebody on “Cheque management” and tap “Cleared”; then record an expense of the same amount from the same account for what you paid with it.',
      'افتح الشيك الذي مرّرته لشخص آخر في «إدارة الشيكات» واضغط «صُرف»، ثم سجّل مصروفًا بالمبلغ نفسه من الحساب نفسه لما دفعته به.',
    ],
    guide: 'chek',
  },
  'cheque-bounced': {
    text: [
      'در «مدیریت چک» چک را باز کن، «تغییر وضعیت چک» را بزن و «برگشت خورد» را انتخاب کن. برای چکی که از کسی گرفته‌ای هم همین است.',
      'Open the cheque on “Cheque management”, tap “Change cheque status” and choose “Bounced”. It is the same for a cheque that you received.',
      'افتح الشيك في «إدارة الشيكات» واضغط «تغيير حالة الشيك» واختر «ارتدّ». والأمر نفسه لشيك استلمته.',
    ],
    guide: 'chek',
  },
  'edit-cheque': {
    text: [
      'در «مدیریت چک» بازش کن و ویرایشش کن. اگر اشتباهی پاس شده، با «تغییر وضعیت چک» برش گردان؛ تراکنشش هم پس گرفته می‌شود.',
      'Open it on “Cheque management” and edit it. If it was marked as cleared by mistake, “Change cheque status” takes that back together with its transaction.',
      'افتحه في «إدارة الشيكات» وعدّله. وإن وُسم مصروفًا بالخطأ فأرجعه بـ«تغيير حالة الشيك»، وتُلغى معاملته أيضًا.',
    ],
    guide: 'chek',
  },
  'new-asset': {
    text: [
      'در «دارایی‌ها» دکمه‌ی + را بزن، «خرید یا افزودن دارایی» را انتخاب کن و نوع و مقدارش را بنویس. ارزشش هر روز با قیمت بازار حساب می‌شود.',
      'On “Assets”, tap +, choose “Buy or add an asset” and enter type and quantity. Its worth follows the market price every day.',
      'في «الأصول» اضغط + واختر «شراء أو إضافة أصل» واكتب النوع والكمية. وتُحسب قيمته كل يوم بسعر السوق.',
    ],
    guide: 'daraei',
  },
  'working-hours': {
    text: [
      'در «حقوق و دستمزد» یک بار «افزودن شغل» را بزن و مزدت را بنویس. بعد هر روز کاری را با + ثبت کن؛ آخر ماه فیشت را می‌بینی.',
      'On “Payroll”, tap “Add job” once and enter what you are paid. Then record each working day with +, and see your payslip at the end of the month.',
      'في «الرواتب» اضغط «إضافة وظيفة» مرة واحدة واكتب أجرك. ثم سجّل كل يوم عمل بزر +، وترى قسيمتك آخر الشهر.',
    ],
    guide: 'payroll',
  },
  'separate-books': {
    text: [
      'برای کار یا مغازه‌ات یک حساب و یک دسته‌ی جدا بساز و خرج‌هایش را همان‌جا ثبت کن؛ در «تراکنش‌ها» با «فیلترها» جدا می‌بینی‌شان. برای دفتری کاملاً جدا، با یک شماره‌ی موبایل دیگر وارد شو.',
      'Make an account and a category of their own for your work or shop and record its expenses there: “Filters” on “Transactions” shows them apart. For books that are wholly separate, sign in with another mobile number.',
      'أنشئ لعملك أو محلك حسابًا وفئة مستقلين وسجّل مصاريفه هناك، وتُظهرها «عوامل التصفية» في «المعاملات» وحدها. ولدفاتر منفصلة تمامًا سجّل الدخول برقم جوال آخر.',
    ],
    guide: 'bank-accounts',
  },
};
