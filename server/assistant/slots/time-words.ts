// The words of times in three languages and their dialects, as the few words that the rules of when.ts know.
import { normalizePersianText } from '#core/model/search-text.ts';

// "_" joins what is said in several words. A letter and a figure name a stretch: D days from today, W a weekday from Saturday,
// M a Persian month, G one of January to December, I one of the moon, S a season by its first month, F a feast.
const rows = `
  D-2 night | پریشب
  D-2 | پریروز پریگ أول_أمس قبل_أمس أول_البارحة أول_مبارح the_day_before_yesterday day_before_yesterday أول_امبارح أمس_الأول أول_البارح
  D-1 night | دی_شب دیشب دوش last_night dishab دیشو شب_گذشته
  D0 night | امشب امشو الليلة tonight emshab الليلة_دي الليلادي
  D-1 | دیروز أمس البارحة بارحة مبارح امبارح yesterday dirooz diruz yday
  D0 | امروز امرو اليوم today emrooz emruz الان حالا اکنون کنون هسه هسة هلق هلأ هلا الآن now ایسو just_now چند_دقیقه_پیش قبل_شوية النهارده النهاردة انهارده انهاردة دي_الوقتي دلوقتي دلوقت دابا هسع currently presently right_now at_the_moment at_present as_of_now as_of_today در_حال_حاضر هماینک
  D1 | فردا بكرة بكرا باچر باجر باكر غدا غد tomorrow tmrw tmr farda صبا tomoz the_morn غدوة غدوا
  D2 | پس_فردا پسفردا بعد_غد بعد_بكرا بعد_بكرة بعد_باچر بعد_باجر ورا_باچر وره_باچر عگب_باچر عقب_باچر عكب_باجر باچر_عگبه the_day_after_tomorrow day_after_tomorrow عقب_باكر
  D-3 | پس_پریروز پسپریروز
  D3 | پس_پس_فردا پسون_فردا
  FG12-26 | boxing_day
  FG12-31 | new_year_s_eve hogmanay new_years_eve
  this day | اليوم_ده
  this week | الأسبوع_ده الأسبوع_دا
  this month | الشهر_ده الشهر_دا
  this year | السنة_دي السنادي العام_ده
  this season | الموسم_ده
  this 3 month | این_چند_وقت الفترة_دي
  6 month | half_a_year نص_سنة
  W0 | شنبه شمبه السبت سبت saturday sat shanbe
  W1 | یکشنبه یکشمبه یه_شنبه الأحد أحد sunday sun yekshanbe يوم_الحد نهار_الأحد
  W2 | دوشنبه دوشمبه 2shanbe الاثنين اثنين التنين يوم_الاتنين الأثنين monday mon doshanbe نهار_الاثنين
  W3 | سهشنبه سشنبه سهشمبه سشمبه الثلاثاء الثلاثا التلاتا ثلاثاء الثلثاء tuesday tue seshanbe tues يوم_التلات نهار_الثلاثاء
  W4 | چهارشنبه چارشنبه چهارشمبه چارشمبه الأربعاء الأربعا أربعاء wednesday wed charshanbe weds يوم_الأربع نهار_الأربعاء
  W5 | پنجشنبه پنشنبه پنجشمبه پنشمبه الخميس خميس thursday thu panjshanbe thurs thur نهار_الخميس
  W6 | جمعه الجمعة friday fri jomeh jome روز_آدینه نهار_الجمعة
  M1 | فروردین farvardin حمل
  M2 | اردیبهشت اردیبهش ordibehesht ثور
  M3 | خرداد khordad جوزا
  M4 | تیر tir سرطان
  M5 | مرداد امرداد mordad اسد
  M6 | شهریور shahrivar سنبله
  M7 | مهر mehr ماه_میزان برج_میزان میزان_ماه
  M8 | آبان aban عقرب
  M9 | آذر azar قوس
  M10 | دی dey جدی
  M11 | بهمن bahman دلو
  M12 | اسفند esfand حوت
  G1 | جانفي ژانویه january jan يناير كانون_الثاني كانون_ثاني كانون_تاني كانون_التاني
  G2 | فيفري فوریه february feb فبراير شباط
  G3 | مارس march mar آذار
  G4 | أفريل آوریل april apr أبريل نيسان
  G5 | ماي مه may مايو أيار
  G6 | جوان ژوئن june jun يونيو حزيران
  G7 | يوليوز جويلية ژوئیه july jul يوليو تموز
  G8 | غشت أوت اوت august aug أغسطس آب
  G9 | شتنبر سپتامبر september sept sep سبتمبر أيلول
  G10 | اکتبر october oct أكتوبر تشرين_الأول تشرين_أول تشرين
  G11 | نونبر نوامبر november nov نوفمبر تشرين_الثاني تشرين_ثاني تشرين_تاني تشرين_التاني
  G12 | دجنبر دسامبر december dec ديسمبر كانون_الأول كانون_أول كانون
  I1 | محرم
  I2 | صفر
  I7 | رجب
  I8 | شعبان
  I9 | رمضان رمضون ramadan ramazan
  I10 | شوال
  I12 | ذوالحجة
  2 | یکی_دو couple_of a_couple_of couple
  S1 | بهار bahar ربيع الربيع spring
  S4 | تابستان تابستون tabestan tabestoon صيف صيفية summer
  S7 | پاییز payiz paeez paiz خريف autumn fall
  S10 | زمستان زمستون zemestan zemestoon شتا شتاء شتة شته شتوية winter
  F1-1 | eid عید نوروز nowruz norooz eid_day عيد سال_تحویل سال_نو new_year new_years راس_السنة رأس_السنة روز_تحویل عید_نوروز عيد_النوروز عيد_نوروز شب_عید
  FN1-13 | nowruz_holidays nowruz_holiday ایام_عید تعطیلات_عید تعطیلات_نوروز تعطیلات_عید_نوروز عطلة_نوروز عطلة_النوروز
  F7-1 | مدارس مدرسه المدارس school
  FI6-20 | روز_مادر روز_زن
  FI7-13 | روز_پدر روز_مرد
  FG3-21 | عيد_الأم
  F9-30 | یلدا چله شب_یلدا شب_چله yalda
  F1-13 | سیزده_بدر سیزدهبدر sizdah
  F12-29 | چارشنبه_سوری چهارشنبه_سوری چارشنبهسوری
  F11-22 | دهه_فجر
  FI1-10 | عاشورا
  FI2-20 | اربعین الأربعين
  FI8-15 | نیمه_شعبان نیمه_شعبون
  FI10-1 | عید_فطر عيد_الفطر eid_al_fitr العيد_الصغير
  FI12-10 | عید_قربان عيد_الأضحى عيد_الكبير eid_al_adha العيد_الكبير
  FI12-18 | عید_غدیر
  FG12-24 | christmas_eve xmas_eve
  FG12-25 | کریسمس christmas الميلاد xmas
  FG1-1 | new_year_s_day new_years_day january_first
  payday | حقوق الحقوق راتب معاش مرتب خرجیه payday salary wage hoghoogh سر_حقوق روز_حقوق سر_پول مستمری pay_day
  day | روزانه daily يومية يومي روز روزه روزی day days يوم يوما أيام تيام شب_و_روز ليالي
  2 day | يومين
  week | هفتگی weekly أسبوعيا هفته week weeks أسبوع أسبوعا أسابيع hafte سبوع wk wks السيمانة
  2 week | اسبوعين fortnight a_fortnight
  themonth | الشهر بالشهر بالبرج البرج
  month | ماهانه ماهیانه monthly شهريا شهري ماه ماهه برج month months شهر شهرا أشهر شهور تشهر mah borj کل_ماه mth
  2 month | شهرين
  season | الربع فصل موسم season quarter
  year | سالانه سالیانه yearly annual سنويا سال ساله year years سنة سنوات سنين عام عاما کل_سال yr yrs
  2 year | سنتين عامين
  term | ترم نیمسال term semester
  schoolyear | سال_تحصیلی school_year academic_year العام_الدراسي السنة_الدراسية
  hour | ساعت ساعه ساعات hour hours
  2 hour | ساعتين
  minute | دقیقه minute minutes دقائق
  every weekend | روزهای_تعطیل روزای_تعطیل weekends آخر_هفته_ها آخر_هفته_هامون عطل_الأسبوع عطل_نهاية_الأسبوع
  every weekday | weekdays روزهای_کاری روزای_کاری أيام_العمل أيام_الدوام
  every W0 | saturdays شنبه_ها روزهای_شنبه روزای_شنبه أيام_السبت
  every W1 | sundays یکشنبه_ها روزهای_یکشنبه روزای_یکشنبه أيام_الأحد
  every W2 | mondays دوشنبه_ها روزهای_دوشنبه روزای_دوشنبه أيام_الاثنين
  every W3 | tuesdays سهشنبه_ها روزهای_سهشنبه روزای_سهشنبه أيام_الثلاثاء
  every W4 | wednesdays چهارشنبه_ها روزهای_چهارشنبه روزای_چهارشنبه أيام_الأربعاء
  every W5 | thursdays پنجشنبه_ها روزهای_پنجشنبه روزای_پنجشنبه أيام_الخميس
  every W6 | fridays جمعه_ها روزهای_جمعه روزای_جمعه أيام_الجمعة
  weekend | عطلة عطلة_الأسبوع عطلة_نهاية_الأسبوع نهاية_الأسبوع آخر_هفته weekend ويكند
  year@-1 | پارسال پارسالو parsal العام العام_الماضي العام_السابق العام_الفات کل_پارسال سال_پار عام_أول العام_لي_فات العام_اللي_فات
  year@0 | امسال emsal هذا_العام کل_امسال هاد_العام هاذ_العام
  1. year | بداية_العام أول_العام
  end year | نهاية_العام آخر_العام
  year@-2 | پیرارسال
  this | که_توشیم که_توش_هستیم این ای ئی ایی اینم ایم هذا هذه هذي هاي هاذا هل همین همی this these in جاری هذه_الفترة هاد هاذ هادا هيدا هيدي current
  that | اون آن همون همان ذاك ذيچ ذيك هذاك نفس that same همونم
  past | گذشته طايف طايفة فارط فارطة ماضي ماضية ماضيين ماضيتين فات فاتت فايت فايتة فائت فائتة طاف طافت راح راحت سابق سابقة منصرم پیشین last past اخیر اخیره اخيرة أخيرين که_گذشت ک_گذشت که_رفت که_تموم_شد که_تمام_شد that_just_ended that_ended گبلها قبلی قدیم previous prior preceding منصرمة لي_فات لي_فاتت داز دازت مرق مرقت مضى مضت
  ago | پیش قبل گبل گبله ago قبلا
  10 day | دهه
  10 day next | روزهای_آینده روزای_آینده روزهای_بعد چند_روز_آینده چند_روز_بعد coming_days next_few_days الأيام_القادمة
  past turn | last_time
  turn | دوره دفعه دفه بار سفر سری نوبت مره المرة مرة
  before | قبل_از پیش_از before قبل_ما
  hence | پس_از بعد_از بعد دیگه دیگر دگه دیه ورا وره عقب عگب after later
  next | آینده آتی بعدی قادم قادمة قادمين قادمتين جاي جايه جاية الياي مقبل مقبلة next coming که_میاد که_داره_میاد که_در_پیشه که_پیش_روست که_در_راهه جدید جديد جديدة upcoming forthcoming ahead that_s_coming that_is_coming that_comes
  its | قبلش قبل_ترش قبلترش پیشش قبله قبلها زودتر جلوتر جلوترش مونده مانده before_that earlier از_آن
  after its | بعدش بعده بعدها بعدترش after_that after_this following تالي تالية يليه يليها
  every | هر كل every each
  | كلها كله کامل كامل at like all thus whole entire طول طوال ظرف طی رو را بابت أكتر أكثر ی های ها که ک هم ال on back around about حدود حوالی حوالي دور_و_بر at_the the of for_the in_the over during تو توی در به خلال مال في الذي التي اللي يلي الي تاریخ مورخ s زود ام started begins began شروع_شد بدن بگیرم بیاد اومد آمد ریختن دریافت وقتی وقت روزی_که ما يجي ينزل نزل نزول وصول استلام لمن بس از_این_به_بعد از_الان_به_بعد from_now_on من_الآن_وصاعدا من_هلق_ورايح
  1. | اول اولین ابتدا آغاز شروع نخست نخستین سر راس رأس بداية بدايه مطلع أولى الأولى اوله start beginning سر_راه
  early | اوایل early اولای اولهای اول_های أوائل
  late | اواخر late آخرای آخرهای آخر_های أواخر
  mid | اواسط وسطای وسطهای وسط_های أواسط mid
  middle | وسط منتصف middle
  half | نیمه نصف نصفه نیم نص half
  until end | باقی باقی_مانده_ی
  end | finished ended is_over was_over تموم_شد تمام_شد خلص خلصت انتهى انتهت آخر پایان ته نهاية آخرین end انتها
  ? | بالاخره بالأخره إيه ايه کفایت البنين علينا عليها علي تومن تومنی مراد میشه میشن اعلام عیدی عیدیها عیدیهایی عیدی_ها عیدی_هایی عيدية شهریه سرم میان
  usual | میانگین معمول معمولا معموله همیشه همیشگی متوسط عادی عادت حد_معمول average avg usual usually normal normally always معتاد العادة معدل
  few | چند چن چم كم few several چندین
  time | وقته مدت فترة مده period بازه
  lately | lately اخیرا تازگیا این_روزا این_روزها این_روزهای هالايام these_days recently of_late nowadays این_اواخر هذا_أيام هذا_يومين هذه_الأيام اليومين_دول الأيام_دي
  since | از منذ من since from ز اِز
  between | بین بين between
  until | تا لحد حتى لغاية لین لغایت to through thru up_to till until til by until_the
  for | برای واسه for ل لل
  sofar | لحد_الآن لحد_اليوم لغاية_الآن لغاية_اليوم حتى_اليوم للان للحين لحد_الحين حتى_الحين لهلأ لحد_هلق to_date تا_حالا تا_به_حال تا_به_الان تا_به_امروز تاحالا up_to_now تابحال تا_الان تاالان تا_امروز تا_کنون تاکنون تا_ایسو تا_این_لحظه by_now so_far thus_far until_now till_now till_today to_now to_today until_today به_بعد به_اینور به_این_ور به_این_طرف به_این_سو لهسه لهسة لهسا لهلق لليوم ل_هسه حتى_الآن لحد_هسه إلى_الان
  moment | همین_تاریخ همین_موقع این_موقع همین_وقت این_وقت همین_موقعها همین_موقعا همین_وقتا همین_وقتها همین_روز همین_روزا همی_موقع this_time this_point هذا_وقت هذا_الوقت هيك_وقت بهالوكت بهالوقت همین_شب
  until moment | لهالوقت لنفس_اليوم لنفس_الوقت لنفس_التاريخ تا_اینجا نفس_الوقت بنفس_الوقت same_period the_same_period same_days the_same_days همین_روزای همین_روزهای نفس_الأيام نفس_الايام same_time the_same_time همین_مدت همین_بازه همین_دوره همان_مدت همان_بازه همان_دوره مدت_مشابه دوره_مشابه بازه_مشابه زمان_مشابه corresponding_period نفس_الفترة نفس_المدة الفترة_نفسها المدة_نفسها الفترة_المماثلة المدة_المماثلة
  morning | صبح صب صبحی صباح الصبح الفجر فجر am morning اول_وقت سر_صبح صبح_زود ناشتا
  noon | ظهر ظهری الظهر noon لنگ_ظهر
  afternoon | غروب عصر عصری پسین العصر afternoon pm بعدازظهر بعد_از_ظهر بعد_الظهر المسا المساء مساء evening المغرب arvo
  night | eve نصف_شب شب شبی شو الليل ليلا ليل ليلة ليله night
  and | و and
  or | or یا أو
`;

const table = rows
  .trim()
  .split('\n')
  .flatMap((line) => {
    // The meaning stands before the bar and may have several words itself, as "until moment". One
    // row has nothing there, so its words mean "". A lookup must tell that from undefined, which
    // is what a word not in the table gives: a mere test for truth would take "at" or "the" for
    // unknown words. Only the first two parts are read, so whatever follows a second bar in a row
    // is lost. A row without a bar would become a meaning with an empty spelling, since the
    // default fills in for the part that isn't there.
    const [meaning = '', said = ''] = line.split('|').map((part) => part.trim());
    // Spaces part the spellings and "_" stands for a space inside one, so the split has to come
    // before the replacing: "day_before_yesterday" stays whole and becomes "day before yesterday",
    // which means D-2. Two spaces in a row would put an empty spelling into the table. Keys go
    // through normalizePersianText, so text must go through it too before it is looked up here.
    // The meaning is left as written, because the patterns of when.ts tell W, M, G, S and F by
    // their capitals. "as const" keeps each pair a tuple of two, as the Map needs it, and no mere
    // list of strings.
    return said.split(' ').map((words) => [normalizePersianText(words.replaceAll('_', ' ')), meaning] as const);
  });

/** What is said in one or several words, and what it means. */
export const timeWords: ReadonlyMap<string, string> = new Map(table);
/**
 * Counted in words of the normalized keys: "the day before yesterday" has four. Whoever looks for
 * these phrases in running text need not try more words at once than this. Longer phrases have to
 * be tried before their beginnings, or else "قبل از", which is "before", would be read as "قبل",
 * which is "ago", and "day before yesterday" would begin with a plain "day". As it is worked out
 * from the table, a longer phrase in a new row raises it by itself.
 */
export const longestTimeWord = Math.max(...table.map(([said]) => said.split(' ').length));

/** Small words that Arabic writes together with the next one. */
export const glued: ReadonlyMap<string, string> = new Map(
  Object.entries({ ال: '', و: 'and', ب: '', ل: 'for', ه: 'this', ع: '' }),
);

/** Whose it is, and what else Persian adds behind a word. */
export const ending = /^(?:ها|های|هام)?(?:ی|یی|ای|ا|م|ت|ش|شم|ه|ه|ست|س|و|مو|شو|مون|مونو|مان|شون|شان|شا|مم|شب|ل)?$/;
