import type { HelpPage } from '../page.ts';

/** How money is written down, and put right. */
export const recording: Readonly<Record<string, HelpPage>> = {
  record: {
    text: [
      'همین‌جا بگو چه بود و چقدر، مثلاً: نان ۵۰ هزار تومان. آماده‌اش می‌کنم و تو تأیید می‌کنی. در «تراکنش‌ها» هم با دکمه‌ی + ثبت می‌شود.',
      'Tell me here what it was and how much, such as: bread 50,000 toman. I prepare it and you confirm. In “Transactions”, the + button records it, too.',
      'أخبرني هنا ماذا كان وكم، مثلًا: خبز ٥٠ ألف تومان. أجهّزه وأنت تؤكد. ويمكنك تسجيله أيضًا بزر + في «المعاملات».',
    ],
    guide: 'transactions',
  },
  several: {
    text: [
      'بله، چند خرید را پشت سر هم بنویس، مثلاً: نان ۵۰ هزار، میوه ۳۰۰ هزار. یکی‌یکی آماده‌شان می‌کنم.',
      'Yes, write several purchases one after the other, such as: bread 50,000, fruit 300,000. I prepare them one by one.',
      'نعم، اكتب عدة مشتريات متتالية، مثلًا: خبز ٥٠ ألفًا، فواكه ٣٠٠ ألف. أجهّزها واحدة واحدة.',
    ],
    guide: 'transactions',
  },
  edit: {
    text: [
      'در «تراکنش‌ها» رویش بزن و هر چه لازم است عوض کن: مبلغ، دسته، حساب یا تاریخ. اگر تازه ثبتش کرده‌ای، همین‌جا هم بگو مبلغ درست چقدر است.',
      'Tap it in “Transactions” and change what is wrong: amount, category, account or date. If you have just recorded it, tell me the right amount here.',
      'اضغط عليها في «المعاملات» وغيّر ما يلزم: المبلغ أو الفئة أو الحساب أو التاريخ. وإن سجّلتها للتو فأخبرني هنا بالمبلغ الصحيح.',
    ],
    guide: 'transactions',
  },
  delete: {
    text: [
      'در «تراکنش‌ها» رویش بزن و حذفش کن. اگر پشیمان شدی، در پیامی که می‌آید چند لحظه فرصت داری برش گردانی.',
      'Tap it in “Transactions” and delete it. If you change your mind, you have a few moments to take it back in the message that appears.',
      'اضغط عليها في «المعاملات» واحذفها. وإن غيّرت رأيك فلديك لحظات لاسترجاعها من الرسالة التي تظهر.',
    ],
    guide: 'transactions',
  },
  'undo-deletion': {
    text: [
      'آنچه اشتباه ثبت شده را در «تراکنش‌ها» باز کن و عوض یا حذف کن. آنچه حذف شده تا چند لحظه در پیامی که پایین می‌آید برمی‌گردد؛ بعد از آن، دوباره با تاریخ خودش ثبتش کن.',
      'What was saved by mistake you can open on “Transactions” and change or delete. What was deleted comes back for a few moments in the message that appears; later, record it again with its own date.',
      'ما سُجّل بالخطأ افتحه في «المعاملات» وغيّره أو احذفه. وما حُذف يمكنك استرجاعه خلال لحظات من الرسالة التي تظهر؛ وبعدها سجّله من جديد بتاريخه.',
    ],
    guide: 'transactions',
  },
  receipt: {
    text: [
      'در فرم تراکنش، «گزینه‌های پیشرفته» را باز کن و «افزودن عکس رسید» را بزن. عکس کنار خرید می‌ماند، ولی از روی آن چیزی خوانده نمی‌شود؛ مبلغ را خودت بگو.',
      'In the form of the transaction, open “Advanced options” and tap “Add receipt photo”. The photo stays with the purchase, but nothing is read from it: you tell the amount.',
      'في نموذج المعاملة افتح «خيارات متقدمة» واضغط «إضافة صورة إيصال». تبقى الصورة مع الشراء، لكن لا يُقرأ منها شيء؛ اكتب المبلغ بنفسك.',
    ],
    guide: 'transactions',
  },
  'photo-of-cheque': {
    text: [
      'چک جای عکس ندارد. وقتی پاس شد، عکسش را به تراکنش آن اضافه کن: «گزینه‌های پیشرفته» و بعد «افزودن عکس رسید».',
      'A cheque has no place for a photo. Once it has cleared, add the photo to its transaction: “Advanced options”, then “Add receipt photo”.',
      'لا مكان لصورة في الشيك. حين يُصرف، أضف الصورة إلى معاملته: «خيارات متقدمة» ثم «إضافة صورة إيصال».',
    ],
    guide: 'chek',
  },
  'photo-of-debt': {
    text: [
      'بله. صفحه‌ی همان وام، طلب یا بدهی را باز کن و عکس مدرک یا رسید را آنجا اضافه کن.',
      'Yes. Open the page of that loan or debt and add a photo of its document or receipt there.',
      'نعم. افتح صفحة ذلك القرض أو الدين وأضف صورة المستند أو الإيصال هناك.',
    ],
  },
  'bank-messages': {
    text: [
      'روی گوشی اندروید خودش می‌خواند: در «پروفایل»، «پیامک‌های بانکی» را باز کن و اجازه بده. اگر اجازه ندهی، پیامک را کپی کن و در «صندوق پیامک‌ها» بچسبان. هیچ‌کدام بدون تأیید تو ثبت نمی‌شود.',
      'On an Android phone they are read by themselves: in “Profile”, open “Bank messages” and allow it. Without that, copy a message and paste it into “SMS inbox”. None is recorded without your yes.',
      'على هاتف أندرويد تُقرأ تلقائيًا: في «الملف الشخصي» افتح «رسائل البنك» واسمح بذلك. وإلا فانسخ الرسالة والصقها في «صندوق الرسائل». ولا يُسجَّل شيء دون موافقتك.',
    ],
    guide: 'bank-sms',
  },
  'split-purchase': {
    text: [
      'هر تراکنش یک دسته دارد. آن خرید را چند تکه ثبت کن، مثلاً: گوشت ۸۰۰ هزار، شوینده ۲۰۰ هزار؛ هر کدام در دسته‌ی خودش می‌نشیند.',
      'A transaction has one category. Record that purchase in parts, such as: meat 800,000, detergent 200,000. Each goes into its own category.',
      'لكل معاملة فئة واحدة. سجّل ذلك الشراء أجزاءً، مثلًا: لحم ٨٠٠ ألف، منظفات ٢٠٠ ألف، فيذهب كل جزء إلى فئته.',
    ],
    guide: 'categories',
  },
  'shared-bill': {
    text: [
      'همه‌اش را خرج ثبت کن و سهم آن‌ها را در «طلب و بدهی» با «به من بدهکارند» بنویس تا یادت بماند. اگر زیاد پیش می‌آید، در «دنگ» گروه بساز تا سهم هر کس خودش حساب شود.',
      'Record all of it as an expense, and their share in “Debts & credits” under “They owe me”, so that you remember. If you often share costs, make a group on “Dong”, which works out everybody’s share.',
      'سجّل المبلغ كله مصروفًا، واكتب حصتهم في «الديون والمستحقات» ضمن «مدينون لي» كي لا تنسى. وإن كنتم تتقاسمون كثيرًا فأنشئوا مجموعة في «دونغ» تحسب حصة كل شخص.',
    ],
    guide: 'dong',
  },
  'own-transfer': {
    text: [
      'پولی که بین حساب‌های خودت جابه‌جا می‌شود «انتقال» است و خرج حساب نمی‌شود. همین‌جا بگو، یا در «تراکنش‌ها» با دکمه‌ی + ثبتش کن و نوعش را «انتقال» بگذار. اگر خرج ثبت شده، بازش کن و نوعش را عوض کن.',
      'Money moved between your own accounts is a “Transfer” and does not count as spending. Tell me here, or record it with the + button in “Transactions” as a “Transfer”. If it stands as an expense, open it there and change that.',
      'المال المنقول بين حساباتك «تحويل» ولا يُحسب مصروفًا. أخبرني هنا، أو سجّله بزر + في «المعاملات» واجعل نوعه «تحويل». وإن سُجّل مصروفًا فافتحه وغيّر نوعه.',
    ],
    guide: 'transactions',
  },
  'money-received': {
    text: [
      'پولی که به دستت می‌رسد درآمد است، هدیه هم همین‌طور. همین‌جا بگو، مثلاً: ۲ میلیون هدیه گرفتم. وقتی خرجش کردی، آن را هم جدا ثبت کن.',
      'Money that reaches you is income, and so is a present. Tell me here, such as: I was given 2 million. What you buy with it is recorded by itself.',
      'المال الذي يصلك دخل، والهدية كذلك. أخبرني هنا، مثلًا: استلمت مليونين هدية. وما تشتريه به يُسجَّل وحده.',
    ],
    guide: 'transactions',
  },
  refund: {
    text: [
      'پولی را که پس گرفتی درآمد ثبت کن. وارنو در همان فرم پیشنهاد می‌دهد آن را به خریدش وصل کنی.',
      'Record the money you got back as income. The form offers to link it with the purchase.',
      'سجّل المال المسترد دخلًا. ويعرض عليك النموذج ربطه بالشراء.',
    ],
    guide: 'transactions',
  },
  'which-account': {
    text: [
      'بله، فرق می‌کند: حسابی را انتخاب کن که پول واقعاً از آن رفت تا موجودی‌ها درست بماند. اگر نقد دادی، حساب پول نقدت را انتخاب کن.',
      'Yes, it matters: choose the account from which the money really went, so that the balances stay right. If you paid in cash, choose your cash.',
      'نعم، يهم: اختر الحساب الذي خرج منه المال فعلًا كي تبقى الأرصدة صحيحة. وإن دفعت نقدًا فاختر حساب النقد.',
    ],
    guide: 'bank-accounts',
  },
  'past-date': {
    text: [
      'بله، روزش را هم بگو، مثلاً: دیروز نان ۵۰ هزار تومان. در فرم تراکنش هم می‌توانی تاریخ را عوض کنی.',
      'Yes, say the day, too, such as: bread 50,000 toman yesterday. In the form of a transaction you can change the date as well.',
      'نعم، اذكر اليوم أيضًا، مثلًا: أمس خبز ٥٠ ألف تومان. ويمكنك تغيير التاريخ في نموذج المعاملة.',
    ],
    guide: 'transactions',
  },
  recurring: {
    text: [
      'بله. در «تراکنش‌های تکرارشونده» با + اجاره، حقوق یا هر چه تکرار می‌شود را یک بار بنویس. بعد یا خودش ثبت می‌شود یا هر بار از تو می‌پرسد.',
      'Yes. In “Recurring transactions”, tap + and enter rent, salary or whatever repeats once. From then on it is recorded by itself, or you are asked each time.',
      'نعم. في «المعاملات المتكررة» اضغط + واكتب الإيجار أو الراتب أو ما يتكرر مرة واحدة. بعدها يُسجَّل تلقائيًا أو تُسأل كل مرة.',
    ],
    guide: 'recurring',
  },
  tags: {
    text: [
      'در فرم تراکنش، «گزینه‌های پیشرفته» را باز کن؛ «برچسب‌ها» آنجاست.',
      'In the form of a transaction, open “Advanced options”; “Tags” are there.',
      'في نموذج المعاملة افتح «خيارات متقدمة»؛ «الوسوم» هناك.',
    ],
    guide: 'transactions',
  },
  'not-in-reports': {
    text: [
      'تراکنش را باز کن و در «گزینه‌های پیشرفته»، «لحاظ در گزارش‌ها» را خاموش کن.',
      'Open the transaction and switch off “Include in reports” under “Advanced options”.',
      'افتح المعاملة وأوقف «التضمين في التقارير» ضمن «خيارات متقدمة».',
    ],
    guide: 'reports',
  },
  confirmation: {
    text: [
      'تا تأیید نکنی چیزی ثبت نمی‌شود. اگر درست است، زیرش «ثبت کن» را بزن؛ اگر نه، بگو چه چیزش عوض شود.',
      'Nothing is recorded until you confirm. If it is right, tap “Save it” below; if not, tell me what to change.',
      'لا يُسجَّل شيء حتى تؤكد. إن كان صحيحًا فاضغط «سجّلها» أسفله، وإلا فقل لي ماذا أغيّر.',
    ],
  },
  'who-entered': {
    text: [
      'هر کس با همین شماره وارد شود، همه‌ی این دفتر را می‌بیند، ولی کنار خرج‌ها نمی‌آید چه کسی ثبتشان کرده. اگر لازم است، نامش را در «برچسب‌ها» بگذار.',
      'Whoever signs in with this number sees all that is in these books, but not who entered it. If that matters, put the name under “Tags”.',
      'كل من يدخل بهذا الرقم يرى كل ما في هذا الدفتر، لكن لا يُذكر من سجّله. وإن كان ذلك مهمًا فضع الاسم في «الوسوم».',
    ],
    guide: 'transactions',
  },
  'closed-before': {
    text: [
      'آنچه ثبت شده، می‌ماند. چیزی که هنوز تأییدش نکرده‌ای ثبت نشده؛ اگر ببندی، دوباره بگو تا آماده‌اش کنم.',
      'What was recorded stays. What you have not confirmed is not recorded yet: if you close the app, tell me again and I prepare it.',
      'ما سُجّل يبقى. وما لم تؤكده لم يُسجَّل بعد؛ إن أغلقت التطبيق فأخبرني به ثانية لأجهّزه.',
    ],
  },
  misheard: {
    text: [
      'ببخشید، اشتباه فهمیدم. مبلغ درست را همین‌جا بگو تا عوضش کنم. اگر تأییدش نکرده‌ای، چیزی ثبت نشده؛ اگر کرده‌ای، در «تراکنش‌ها» هم می‌توانی بازش کنی و درستش کنی.',
      'I’m sorry, I got that wrong. Tell me the right amount here and I change it. If you did not confirm it, nothing was recorded; if you did, you can also open it in “Transactions” and correct it.',
      'آسف، فهمت خطأً. قل لي المبلغ الصحيح هنا لأغيّره. إن لم تؤكده فلم يُسجَّل شيء، وإن أكدته فيمكنك أيضًا فتحه في «المعاملات» وتصحيحه.',
    ],
  },
};
