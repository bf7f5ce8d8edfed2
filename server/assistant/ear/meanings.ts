// What is asked and done with money, in the words of three languages: those of one row mean one thing. So the ear understands in
// English and Arabic what it mostly heard in Persian. Things stand in slots/same-things.ts. A word may stand in several rows.
import { sameThings } from '../slots/same-things.ts';
import { formsOf } from '../words/endings.ts';
import { spelled } from '../words/spelling.ts';

const rows = `
  چقدر چقد چقده چقدره چقدش چقدشو چند چنده چن چندتا چنتا چندم چندمه much many كم چم شكد شگد شقد شكم شگم قديش قديه بيش بكم وبكم بقديش كام بكام أديش اديش گد اگد قداش شحال بشحال اشگد إشگد اشكد شكثر وشكد وشگد ابيش
  کی متى متي ايمتى يمته يمتى يمتي شوكت شوگت شوقت امتى وشوكت فوقاش أيمت شوقيت when
  کی کیه کیا کیو کیم who whos whom منو مين منهو ياهو ومنو لمنو منهي شكون
  کجا کجاست کجاها کجاس where wheres وين أين فين وينه وينها
  کدوم کدام کدومش کدومه کدوما which أي يا ياهي ياهو
  چرا why ليش لماذا ليه علاش ولیش شمعنى
  چی چیه چیا چه چیو چیست چیزی what whats شنو شو وش شنهو ماذا ايش شنهي إيش شي شيء anything something شنه إيه اشنو آيش
  چطور چطوری چجوری چگونه چطو چجور چطوره how كيف شلون كيفاش هيچ إزاي ازاي اشلون كيفن
  کل کلا کلش همه همش همشو همهی مجموع مجموعا جمع جمعا سرجمع total totals altogether all whole sum everything كل كلها كله كلهن كلهم مجموع بالمجموع إجمالي اجمالي كلشي الكل
  مونده مانده میمونه میماند بمونه موند باقی باقیمانده موندم مونده‌ش left remaining remains remain leftover باقي بقى بقي ضل ضايل يبقى فاضل فاضلي فاضلنا تبقى متبقي بقت ظل يظل شباقي شيبقى شيظل يضل بيضل ويبقى
  خرج خرجم خرجمون خرجش خرجا خرجی هزینه spent spend spends spending blow blown burn صرفنا صرفت انصرف نصرف أصرف انفقنا أنفقنا صرفناه يصرف صارف صارفين مصاريف مصروف
  دادم دادیم داده دادن بدم بدیم میدم میدیم پرداخت پرداختم پرداختیم ریختم زدم paid pay pays paying payment payments forked coughed دفعت دفعنا أدفع ندفع دفع دفعناه دفعته دفعتها دفعناها يدفع سدد سددت سددنا دفعات مدفوع دفعة اندفع دافع دافعين أسدد
  تسویه پرداخت‌شده settled settle cleared مسدد سديت يسد انسد مدفوعة
  خرید خریدم خریدیم خریده خریدن بخرم بخریم گرفتم گرفتیم گرفته خریدمش bought buy buying purchase purchased purchases grabbed got picked اشتريت اشترينا شريت شرينا أشتري نشتري شراء اشترى شريناه شريته اشتريته مشتريات أخذت أخذنا خذيت جبت ماخذ جبنا خذينا جايب
  فروختم فروختیم فروخته بفروشم بفروشیم فروش بفروش sold sell selling بعت بعنا أبيع نبيع بيع بايع بعته بعناه باع
  اومد اومده آمده آمد واریز واریزی ریخت ریختن نشست رسید رسیده میاد بیاد came come comes received receive arrived landed credited hit وصل وصلت وصلني وصلنا اجت اجه اجا أجت استلمت استلمنا نزل نزلت ينزل تنزل دخل دخلت يوصل توصل اجاني جاني إجت جت
  داد داده میده gave give given handed انطيت انطاني عطيت أعطيت عطاني انطى أعطاني انطينا أعطى منطي سلمت انطيته عطيته عطى انطتني اديت أديت ادينا اداني
  قرض lent lend lending loaned سلفت دينت أقرضت داينت سلفته
  قرض borrowed borrow borrowing استلفت تداينت اقترضت تسلفت استدنت تدينت
  بدهکارم بدهکاریم بدهی بدهیم بدهیا بدهیام بدهکاری owe owing debt debts مديون دين ديون الديون مديونين علينا يطلبني يطلبنا علي ذمتي بذمتي علي
  بدهکاره بدهکارن بدهکار طلب طلبم طلبمون طلبکارم owes owed أطلب نطلب أطلبه نطلبه مدين يطلب عنده بذمته
  پس پسش پسداد برگشت برگردوند برگردونده برگشته برگردونم returned back repaid repay return رجع رجعت رجعلي ترجع يرجع رجعها رجعنا رد ردت أرجع مرجع رجعه رجعو
  برگشت مرجوع مرجوعی کنسل refund refunded returned cancelled استرجاع رجعت رجعولي استرديت
  ماه ماهه ماهو ماهی ماهانه برج ماهیانه month months monthly شهر الشهر بالشهر هالشهر شهور أشهر شهريا شهري شهرين هالأشهر
  هفته هفته‌ای هفتگی هفته‌ی week weeks weekly أسبوع هالأسبوع بالأسبوع أسابيع أسبوعيا أسبوعين
  سال امسال سالی سالانه سالو year years yearly annual سنة هالسنة السنة سنين سنوي عام العام بالسنة
  پارسال
  روز روزی روزه روزانه day days daily يوم باليوم أيام يوميا اليوم
  امروز امشب today tonight اليوم الليلة
  دیروز دیشب yesterday أمس البارحة مبارح امبارح
  فردا پسفردا tomorrow باجر باچر بكرة بكرا باكر
  الان حالا فعلا اکنون now currently هسه هسا الحين هلق هلأ الآن هلا هسة لهسه للحين لهسا دلوقتي دلوقت هسع توا
  تا till until by لحد حتى لين لغاية إلى للحين
  از from since من منذ
  پیش گذشته قبل قبلی قبلیه پیشیه last past previous ago before الفات الماضي الفاتت الماضية قبل فات السابق ماضي قبلها
  آخرین آخر آخری آخریش آخرش last latest recent آخر الأخير الأخيرة لآخر
  بعدی بعد آینده دیگه بعدیم بعدش next upcoming following coming after later الجاي القادم الجاية القادمة بعد بعدها جاي
  اول اولین اولیش first soonest earliest أول الأول الأولى أقرب
  بیشتر بیشترین بیشتره بیشترش زیاد most more أكثر أكتر اكثر زايد أزيد
  کمتر کمترین کم کمتره least less lower fewer أقل قليل
  بزرگترین گرونترین گرانترین سنگینترین بیشترین biggest largest highest priciest dearest أكبر أغلى أعلى
  کوچیکترین کوچکترین ارزونترین ارزانترین smallest cheapest lowest أصغر أرخص أقل
  گرون گرونتر گران گرانتر گرونی گرونه expensive dearer pricier dear غالي غلى غلا غلت أغلى الغلا غاليه
  ارزون ارزونتر ارزان cheap cheaper رخيص أرخص
  بالا رفته اضافه گرونتر up rise rose risen raised increased higher صعد ارتفع زاد طالع زادت يصعد صاعد ارتفعت ازداد
  پایین افتاد افت اومده down drop dropped fell fallen decreased نزل انخفض نازل هبط نزلت
  پول پولم پولمون پولی پولا پولش پولامون money فلوس فلوسي فلوسنا مصاري فلوسه مال المال الفلوس مصرياتي
  حساب حسابم حسابمون حسابا حسابام حسابامون حسابش account accounts حساب حسابي الحساب حسابات حساباتي بحسابي بالحساب حسابنا
  موجودی موجودیم موجودیش موجوده balance balances رصيد رصيدي
  کارت کارتم کارتمون کارتا card cards بطاقة كارت
  بانک bank banks بنك مصرف
  بودجه بودجمون بودجم بودجه‌ی سقف سقفش budget budgets limit cap ميزانية ميزانيات الميزانية سقف حد
  رد گذشتیم رفتیم over exceeded passed overspent تجاوز عبر عبرنا تعدى طاف عبرت
  یادم یادآوری بنداز یادت یادمون یادآور بندازی remind reminder reminders ذكرني نبهني تذكير فكرني تذكرني التذكيرات تذكيرات ذكرنا منبه
  خبرم خبر هشدار بگو tell alert alerts notify ping خبرني بلغني تنبيه نبهني گلي قلي علمني گول
  یادت بمونه باشه remember mind خلي ببالك تذكر
  پاک حذف پاکش delete remove scrap erase امسح احذف شيل شيلها امسحه شيله احذفها الغي امحي امسحها
  عوض درست اصلاح تغییر ویرایش درستش change edit correct fix instead غير عدل بدل صحح صلح عدله غيرها عدلها
  ثبت بنویس اضافه یادداشت وارد بزنم نوشتم add record recorded write enter entered log note سجل اكتب ضيف سجلها أضف سجله اكتبها سجلت أسجل مسجل مكتوب أدخل
  اشتباه اشتباهه غلط اشتباهی wrong mistake غلط خطأ غلطت بالغلط
  بذار بذارم بذاریم گذاشتم گذاشتیم گذاشته کنار aside put set stash chucked stashed حط حطيت حطينا خليت أحط خلي خلينا أخلي على‌صفحة صفحة ضم ضميت جنب
  پسانداز پس‌انداز اندازم جمع save saved savings saving وفر نوفر أوفر ادخر ندخر نضم وفرنا لم لمينا جمعنا أجمع نجمع ادخار توفير التوفير حوش
  انتقال جابجا منتقل کارت‌به‌کارت کشیدم moved move transfer transferred transfers shifted حولت نقلت تحويل حول حولنا انقل أحول
  برداشت کشیدم برداشتم withdrew withdraw withdrawal withdrawn سحبت أسحب سحب سحبنا
  کافی کفاف میرسه بسه بس میرسیم کافیه enough cover covers covered stretch يكفي تكفي كافي تكفينا يكفينا كافية تكفيني
  میتونم میتونیم بتونم میتوانم میشه میرسیم can could afford able manage أقدر أكدر نكدر نقدر اگدر نگدر فيني فينا بقدر بنقدر ممكن يصير نتحمل أستطيع
  میخوام میخواهم میخواستم میخوایم میخام want wanna wants would أريد أبي بدي ودي أبغى نريد اريد حاب عايز عايزة عاوز عاوزة بدنا نبي ودنا أبا
  باید لازم need must should have لازم المفروض يجب محتاج
  اگه اگر if إذا لو اذا
  میارزه ارزش ارزشش میرزه قیمتش worth value valued يسوى تسوى قيمة يسوه قيمته ثمن
  قیمت نرخ قیمتا price prices rate going سعر أسعار سعره سعرها
  cost costs تموم‌شد شد شده دراومد تكلف كلف كلفنا كلفتنا كلفني صار صارت تكلفة
  سود سودش سودم profit gain gained earned interest ربح أرباح ربحت ربحنا فائدة فايدة ربحان
  ضرر ضررش loss lost lose خسارة خسرنا خسرت خسران
  سررسید موعد موعدش موعده تاریخ تاریخش due date deadline dated موعد موعده يستحق استحقاق تاريخ
  عقب معوق عقب‌افتاده دیر late overdue behind missed متأخر متأخرة متأخرين فايت متاخر
  تموم تمام تمومه خلاص پایان end ends finish finished finishes يخلص خلص تخلص ينتهي نهاية خلصت تنتهي أخلص نخلص
  نسبت مقایسه فرق فرقش compare compared than versus against difference vs مقارنة الفرق فرق بالنسبة
  معمولا میانگین متوسط میانگینش average usually typically normally roughly عادة معدل متوسط بالعادة تقريبا عادي
  بار دفعه دفه چندبار بارم times often time مرات مرة دفعات
  هر each every per كل
  خودکار اتومات خودش automatically itself recurring repeat تلقائيا وحده تلقائي لحاله
  نشون لیست ببینم فهرست show list see itemise give ورني راويني اعرض قائمة أشوف وريني شوفلي شوف عددلي ليستة
  آره بله اره اوکی باشه آها حله yes yeah yep ok okay sure yup إي نعم ايه أوك اوكي زين تمام اي أيوه
  نه نخیر نمیخواد بیخیال ولش no nope nah never لا لأ خلاص
  مرسی ممنون ممنونم سپاس thanks thank cheers thx شكرا مشكور يسلمو تسلم مشكورين
  سلام درود hello hi hey morning هلو مرحبا السلام سلام هلا هله
  برگشت برگشتی برگشته bounced bounce رجع راجع مرتجع
  پاس وصول نقد وصولش cashed clears clear cleared انصرف انسحب ينصرف صرف ينسحب انصرفت
  برنامه plan plans خطة الخطة برنامج
  صفحه page screen صفحة الصفحة شاشة
  دارایی داراییمون داریم دارم دارایی‌ها own assets asset ممتلكات نملك أملاك عندنا نملكه ممتلكاتنا
  سهم سهمم سهممون دنگ دنگم share part bit half split dong حصة حصتي حصتنا قسمة
  نصف نصفش نصفشو half نص نصف نصه
  برای واسه برا بابت for على حق مال لأجل عشان
  جدید تازه نو new جديد جديدة
  وضع وضعمون وضعم اوضاع doing shape situation وضعنا وضعي حالنا وضع
  دسته دسته‌بندی دسته‌ش category categories label file filed تصنيف صنف فئة قسم تبويب
  تکراری دوبار دوباره twice duplicate duplicated double مكرر مرتين متكرر
  عجیب غیرعادی مشکوک unusual odd weird strange funny غريب مو‌طبيعي غريبة
  بدون منهای غیر without except excluding besides minus بدون بلا عدا غير ناقص
  فقط only just بس فقط
  با with ويا مع ويه
  و and و
  یا or لو أو
  هم too also هم كمان بعد أيضا
  هنوز yet still بعد لسا بعده لسه للحين
  من me my i mine آني أني أنا اني انا مالي
  ما us our we نحن احنا إحنا نحنا مالتنا
  هیچی nothing none ماكو هيچ ولا لا‌شيء
  نخریدم نکردم نشد نشده نیومد نیومده نداده ندادم not didnt hasnt isnt havent dont ما مو ماكو لم مش
  شماره number شماره‌ش رقم
  گرم گرمی gram grams غرام غرامات گرام
  تومن تومان میلیون ملیون هزار toman million thousand k m مليون ملايين ألف تومان آلاف مليونين
  درصد percent بالمية
  سر برج حقوق payday salary راتب الراتب مرتب المرتب معاش رواتب
  قیمت تورم inflation تضخم الغلاء
  کم بیاریم کفاف short broke run تخلص نفلس ناقص
  کدومشون other another ثاني ثانية غيره
  گزارش مرور review report summary مراجعة تقرير ملخص
  چک چکا چکام چکامون cheque cheques check صك صكوك جك چك چكات شيك شيكات چيك چيكات چيكي شيكين چکو چکش
  قسط قسطا قسطام قسطامون قسطش اقساط أقساط القسوط قسوط ghest ghests instalment instalments installment installments emi دفعة
  وام وامم وامام وامش قرض قروض loan loans vam mortgage وامات سلفة
  مبلغ مبلغی مبلغش amount مبلغه مبلغها
  هست هس اکو أكو فيه there exists is
  دارم داریم داری داره دارد have has got عندي عدنا عندنا عدنه عندك عنده عندها يمه يمي
  رفت رفته رفتن میره went gone goes go راح راحت طار طلع طلعت طلعن يروح راحن
  گفت گفته میگه میگن said says say told گال قال يگول گالت يقول
  فراموش یادم‌رفت forgot forget forgotten نسيت ناسي أنسى
  فروردین اردیبهشت خرداد تیر مرداد شهریور مهر آبان آذر دی بهمن اسفند january february march april june july august september october november december azar dey bahman esfand mehr aban رمضان محرم شوال شعبان باذر ببهمن
  شنبه یکشنبه دوشنبه سه‌شنبه چهارشنبه پنجشنبه جمعه monday tuesday wednesday thursday friday saturday sunday weekend الأحد الاثنين الثلاثاء الثلاثا الأربعاء الخميس الجمعة السبت خميس
  بهار تابستون تابستان پاییز زمستون زمستان spring summer autumn winter الصيف الشتا الشتاء الخريف الربيع بالصيف
  عید نوروز یلدا eid nowruz christmas العيد عيد نوروز بالعيد
  ملی ملت صادرات سامان پاسارگاد تجارت سپه رفاه رسالت بلو کشاورزی مسکن melli mellat saderat saman pasargad tejarat sepah refah resalat blu parsian الرافدين رافدين
  دو سه چهار پنج شش شیش هفت هشت نه ده بیست سی چهل پنجاه صد دویست سیصد پونصد two three four five six seven eight nine ten twenty hundred ثلاث ثلاثة أربعة خمسة خمس ستة عشرة عشرين خمسين مية ميتين خمسمية
  ربع نیم تمام quarter ربع نص
  کار شغل job work كار شغل دوام الدوام
  فکر نظرت نظر think reckon رأيك تنصحني اعتقد
  بردار بردارم برداریم take took taking أخذ ياخذ آخذ
  هدف هدفا هدفم goal goals target هدف أهداف الهدف
  بچه بچه‌ها kids children الجهال الأولاد ولاد البنات
  سر به‌سر مساوی even quits متصافين صافي صافين
  ریخت ریختن زده sent wired دز دزلي دزيت حول أرسل
`;

/**
 * From a word, as spelled() writes it, to the numbers of its rows in rising order. They are kept
 * as strings because meaningsOf gives them out in the same kind of list as the names of things. No
 * list in here is empty: a word gets its entry together with its first row.
 */
const rowsOf = new Map<string, readonly string[]>();
// Runs once, when the module loads. Each word is spelled first and only then put into a Set, so
// that two spellings that become one, or a word written twice in its row, count once: "مجموع"
// stands twice in row 8 and would otherwise get that number twice. Across rows the numbers do add
// up: "کی" is both "when" and "who" and gets 1 and 2, and "returned" gets 21 and 22. Which of them
// is meant is not decided here; whoever asks gets them all.
for (const [at, row] of rows.trim().split('\n').entries())
  for (const word of new Set(row.trim().split(/\s+/).map(spelled)))
    rowsOf.set(word, [...(rowsOf.get(word) ?? []), `${at}`]);

/**
 * What meaningsOf has already worked out, under the word just as it was asked for. Words without a
 * meaning are held as well, with an empty list. Nothing in here needs to be kept: whatever is
 * dropped is worked out again from the tables.
 */
const known = new Map<string, readonly string[]>();

/** What a word may mean: the rows in which it stands, or the thing that it names. */
export function meaningsOf(word: string): readonly string[] {
  // An empty list is truthy, so a word known to mean nothing is answered from here, too. Were this
  // to ask for the length instead, each unknown word, such as a name that comes up again and
  // again, would go through all its forms every time.
  const held = known.get(word);
  if (held) return held;
  // The word as it stands comes first, and if it has a row, neither its forms nor the things are
  // looked at. The keys of rowsOf went through spelled() and this word does not, so it should come
  // spelled in the same way; otherwise only one of its forms can still match. After that the forms
  // are tried in the order in which formsOf gives them, and the first that yields anything decides
  // alone: the meanings of several forms are never put together. If none does, the list is empty.
  const found =
    rowsOf.get(word) ??
    formsOf(word)
      .flatMap((form) => {
        // Within one form a thing goes before a row. Its words are joined into a single string, so
        // that all words with the same entry in sameThings give the same meaning, and "thing " in
        // front keeps that apart from the row numbers, which are digits only.
        const thing = sameThings.get(form);
        // A form of one or two letters may name a thing but is not looked up in the rows: what is
        // left of a longer word once its ending is off could too easily be a short word such as
        // "تا" or "از" by chance. Typed by themselves, such words were already found above. The
        // extra brackets are needed because flatMap takes off one level: each form has to leave a
        // list of its own, perhaps an empty one, for find to choose between. Without them find
        // would see single strings and return one of those instead of a list.
        return thing ? [[`thing ${thing.join(' ')}`]] : form.length > 2 ? [rowsOf.get(form) ?? []] : [];
      })
      .find((some) => some.length > 0) ??
    [];
  // Keeps the memory bounded, as people can type any number of different words. Everything goes at
  // once, with no regard to what was used last, which costs no more than working the words out
  // again. As the check comes before the new word is added, there are at most 20,001 entries: with
  // 20,000 held one more still fits, and the next new word clears the map. Clearing after the set
  // would throw out the word just found.
  if (known.size > 20_000) known.clear();
  // The list is held and handed out without a copy, and for a word found directly it is the very
  // one in rowsOf. Whoever gets it must not sort or extend it, or the meaning would change for
  // everyone who asks later; the readonly type is there to prevent that.
  known.set(word, found);
  return found;
}
