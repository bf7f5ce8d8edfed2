// What words mean: one row a meaning, with the words of Persian, English and Arabic. "_" joins a phrase; a word may stand in
// several rows. Times, numbers and the names of a household are told elsewhere.

export const rows = `
  sum | چقدر چقد چقده چقدی چند چن چنده چندتومن چقدره مجموع جمع جمعا کل کلا مبلغ سرجمع روی_هم رو_هم به_چه_قیمتی چند_گرم چند_سکه چقدرش چقدرشو چقدرشون چقدرم چقدرمون جمعش جمعشون مجموعش مبلغش کلش چندتاش چندش | how_much total sum altogether amount in_total hw_much | كم قديش مجموع إجمالي المبلغ بكم قد_ايش كم_أحتاج
  count | چند_بار چند_دفعه چن_بار چن_دفعه چند_مرتبه چند_تا چن_تا چندتا چنتا تعداد چندبار چند_مورد چند_جلسه چند_ماه_دیگه چند_ماه چند_قسط چند_وقت_دیگه چند_سال_دیگه | how_many how_often how_many_times number_of times | كم_مرة كم_عدد عدد
  mean | میانگین متوسط به_طور_متوسط معمولا بطورمتوسط | average mean usually on_average typical typically | متوسط عادة معدل بالمتوسط
  most | بیشترین از_همه_بیشتر بیشتر_از_همه بزرگترین گرونترین گرانترین پرخرجترین بالاترین بزرگتری سنگین‌ترین بزرگ گنده بهترین بهترین_ماه پرخرجترین_ماه بیشترش بیشترشون | most largest biggest highest most_expensive top greatest big large best | أكبر الأكثر أعلى أغلى
  least | کمترین ارزونترین ارزانترین کوچکترین از_همه_کمتر کوچیک کوچک بدترین_ماه کم_خرجترین_ماه | least cheapest smallest lowest | أقل أرخص أصغر
  last | آخرین آخری آخرین_بار دفعه_آخر آخرین_دفعه بار_آخر آخرین_باری آخر آخرم آخرمون | last latest last_time most_recent latest_time | آخر آخر_مرة
  next | بعدی بعدیم بعدیش نزدیکترین زودتر نزدیک_ترین اولین | next nearest first coming upcoming | القادم التالي القادمة المقبل الجاي أقرب أولا الدفعة_القادمة
  when | کی کیه کی_بود چه_وقت چه_وقتی چه_روزی چه_تاریخی چندم چندمه چندمم کدوم_روز چه_زمانی چه_ماهی چند_روز چند_روزه چند_روز_دیگه چند_روز_مونده | when what_day what_date which_day which_date how_many_days how_long | متى أي_يوم كم_يوم موعد
  who | چه_کسی کیا کی_ها چه_کسانی کدوم_آدم | who whom | مين لمن من_له
  which | کدام کدوم کدومه کدوما کدومش چه_دسته‌ای چه_دسته ای | which | أي أية
  where | کجا کجاست کجاها کجاس به_کجا برای_چی برا_چی سر_چی بابت_چی روی_چی رو_چی واسه_چی صرف_چی | where what_on on_what for_what | أين وين على_ماذا على_ايش من_أين
  left | مونده مانده باقیمانده باقی باقیه ته چقدر_دیگه چند_دیگه میمونه میماند بمونه مونده‌س باقیش هنوز_باید کم_داریم کم_دارم کم_دارین کم_مونده موند مونده_بود مانده_بود چند_قسط_دیگه چند_قسط_مونده | left remaining remain remains still_have left_over rest | بقي المتبقي باقي تبقى يتبقى سيتبقى الباقي ظل
  ends | تموم تمام تمومه خلاص پایان آزاد صاف ته_میکشه تا_کی آخرین_قسط | end ends finish finished run_out runs_out paid_off free_of done over debt_free | تنتهي ينتهي أنتهي تخلص يخلص آخر_قسط
  share | چند_درصد درصد چه_سهمی سهم چه_درصدی چه_بخشی | percent percentage what_share share what_part proportion | نسبة بالمئة كم_بالمئة كم_نسبة ما_نسبة
  compare | نسبت نسبت_به مقایسه در_مقایسه فرق تفاوت بیشتر_شده کمتر_شده زیاد_شده کم_شده زیادتر فرقش | compare compared comparison versus vs difference than | مقارنة قارن بالمقارنة الفرق
  more | بیشتر بیشتره زیاد زیادی زیادتر بیشتر_از زیادتر_از گرونتر گرانتر | more more_than | أكثر أكثر_من
  less | کمتر کمتره کمترش کم_کنم کاهش صرفه_جویی صرفهجویی قابل_کاهش پایین_بیارم کمتر_از ارزونتر ارزانتر | less reduce cut cut_down reduced save_on less_than | أقل أقلل تقليل أوفر أقل_من
  why | چرا به_چه_دلیل دلیل | why reason | لماذا ليش لأي_سبب
  trend | روند نمودار الگو الگوها الگوهایی | trend chart pattern patterns graph over_time | اتجاه رسم نمط الأنماط
  list | چی چیه چیا چیزایی چیزی چیزهایی چه_چیزی چه_چیزهایی لیست فهرست ریز جزئیات جزییات چه چیاست چیزاش لیستش فهرستش چیان چیارو | list show what_are what_is what_were details itemize what whats | ما_هي ما_هو قائمة اعرض ماذا ايش شو ما وش
  can | میتونم میتوانم میتونیم بتونم میتوانیم میشه_که جا_داره وسعم_میرسه جا_دارم جا_داریم | can could afford may able can_i | أستطيع أقدر يمكنني بإمكاني ممكن
  if | اگه اگر درصورتی | if | لو إذا
  how | چطور چطوری چجوری چگونه چطوره چطورم چجوریه چطورن چطورند در_چه_حاله راه در_چه_حالن چجورین در_چه_وضعیه چه_جوری وضعیت وضعیتش وضع اوضاع | how how_is how_are how_do hows | كيف
  may | کنم بدم بخرم بذارم بگذارم کنیم بدیم بخریم بزنم نباشم | should should_i | يجب_أن
  does | میکنم میکنیم میدم میدیم میده میدن میخرم میریزم میره میشه_هر میرم میخریم میخوریم میریم میخوره میزنم میزنیم برمیداره میخرن میکشه | do_i do_we | أنفق_عادة
  not | نکردم نکردیم نکرده نکن ندادم ندادیم نداده ندادن نخریدم نخریدیم نداشتم نداشتیم نیست نشد نشده نمیشه نمیتونم نخوردم نگرفتم نگرفتیم نپرداختم نپرداختیم نباید نبود نمیدم نمیکنم نده نزدم نرفتم نمیاد نمیرسه نمیشه | not didnt dont doesnt never no_longer wasnt isnt havent wont cant | لم لن لا ليس ما_دفعت ما_صرفت
  own | دارم داریم داره دارن دارد مال_من دارایی_من دارمش داشته‌ایم | do_i_have do_we_have i_have i_own have_i own we_own | عندي لدي عندنا لدينا أملك معي
  do | کن کنید بکن | |
  set | بذار بگذار بزار تعیین بچین بساز تنظیم | set make create put | ضع حدد اجعل أنشئ
  future | میخرم_فردا خواهم قراره میخوام_بخرم میخواهم_بخرم | will going_to want_to plan_to | سوف سأنفق سأدفع أريد_أن

  aDay | روزی روزانه هر_روز روزانم در_روز روزی_چقدر یومیه روزانه‌ام | a_day per_day daily every_day each_day | يوميا في_اليوم كل_يوم باليوم
  aWeek | هفته‌ای هفتگی هر_هفته در_هفته هفتهای | a_week per_week weekly every_week each_week | أسبوعيا كل_أسبوع في_الأسبوع بالأسبوع
  aMonth | ماهی ماهانه ماهیانه هر_ماه در_ماه ماهانم ماهیانم ماهی_چقدر ماهانه‌ام هرماه | a_month per_month monthly every_month each_month | شهريا شهرية كل_شهر في_الشهر بالشهر الشهري الشهرية
  aYear | سالی سالانه هر_سال سالیانه | a_year per_year yearly every_year annually | سنويا كل_سنة في_السنة
  byCategory | دسته_به_دسته به_تفکیک تفکیک دستهبندی کدوم_دسته کدام_دسته چه_دستهای به_تفکیک_دسته کدوم_دسته‌ها | by_category which_category breakdown per_category what_category | حسب_الفئة أي_فئة
  byMonth | ماه_به_ماه کدوم_ماه کدام_ماه هر_ماه_چقدر چه_ماهی به_تفکیک_ماه بهترین_ماه بدترین_ماه پرخرجترین_ماه کم_خرجترین_ماه | by_month month_by_month which_month | حسب_الشهر أي_شهر
  byDay | روز_به_روز کدوم_روز کدام_روز چه_روزی | by_day day_by_day which_day | حسب_اليوم أي_يوم
  without | بدون به_جز بجز به_غیر_از غیر_از بغیر بهجز جز منهای سوای بغیراز به_غیر | without except excluding apart_from other_than besides minus | بدون عدا ما_عدا باستثناء من_غير
  above | بالای بالاتر_از بیشتر_از_مبلغ بیش_از بزرگتر_از گرونتر_از گرانتر_از | above over at_least bigger_than larger_than | فوق أعلى_من أكثر_من_مبلغ
  below | زیر پایین_تر_از پایینتر_از کمتر_از_مبلغ ارزونتر_از | below under at_most cheaper_than | تحت أقل_من_مبلغ
  or | یا | or | أم أو ولا

  spending | خرج خرجی خرجم خرجمون خرجمو خرجامون خرجا خرجها خرجهام هزینه هزینهها مخارج خرجام خرج_کردم هزینم هزینه_کردم خرجکرد خرجش خرج_برداشت خرج_برداشته خرج_برمیداره | spend spent spending expense expenses expenditure outgoings cost costs eat_out ate_out eating_out | مصاريف مصروف مصروفات صرفت أصرف صرفنا أنفقت أنفقنا إنفاق إنفاقي نفقات أنفق أنفق_من يكلف كلفني كلف
  paid | دادم دادیم دادی پرداختم پرداختیم پرداخت_کردم پرداخت_کردیم ریختم ریختیم داده پول_دادم پول_دادیم پولش_رو_دادم رفته رفت میره سلفیدم واریز_کردم واریز_کردیم زدم_به_حساب پرداخت پرداخت_شد پرداخت_شده رفتیم رفتم خرج_شده گرفت_ازم ازم_گرفت | paid pay gave give went_on went_to sent go going goes | دفعت دفعنا أعطيت أدفع ذهبت يذهب ذهبنا
  bought | خریدم خریدیم خرید خریدای خریدهای خریدها خریدام خریده زدم زدیم خوردم خوردیم | bought buy purchase purchases purchased ate shopping | اشتريت اشترينا مشتريات شراء أكلت مشترى
  got | گرفتم گرفتیم گرفته گیرم_اومد گیرم_آمد | got get receive receiving | أخذت سأستلمها سأستلم
  came | واریز واریزی واریز_شد به_حسابم_اومد به_حسابم_آمد اومد_به_حسابم ریختن ریخت نشست اومده اومد رسید رسیده نشسته وارد_حسابم وارد_حساب اومده_به_حسابم به_حسابم به_حساب | deposited came_in credited paid_into was_paid got_paid arrive arrived come_in received refund refunded | أودع دخل_حسابي وصلني وصل وصلت نزل جاء حصلت استلمت قبضت
  sold | فروختم فروختیم فروش | sold sales | بعت بعنا مبيعات
  income | درآمد درآمدم درآمدمون درامد درامدم دخل درآوردم درآوردیم عایدی دریافتی | income earn earned earnings made_money do_i_make i_make do_we_make | دخل دخلي كسبت أكسب إيراد إيرادات
  saved | پس_انداز_کردم پس_انداز_کردیم ذخیره تراز دخل_و_خرج دخل_و_خرجم کنار_گذاشتم کنار_گذاشتیم کنار_بذارم کنار_بگذارم کنار_بذاریم پس_انداز_کنم گذاشتم گذاشتیم گذاشتم_کنار جمع_کنم جمع_کنیم پس_انداز_داشتم پس_انداز_داشتهام پس_انداز_داشتیم صرفه_جویی_کردم صرفه_جویی_کردیم صرفه_جویی_شده | save saved put_aside set_aside saving | ادخرت وفرت ادخار توفير أدخر أن_أدخر أوفر_شهريا
  transfers | انتقال انتقالی انتقالها کارت_به_کارت کارتبهکارت جابجا جابجایی حواله منتقل انتقال_دادم جابهجا جا_به_جا جابه_جا | transfer transfers transferred move moved | تحويل تحويلات حولت حول
  balance | موجودی موجودیم موجودیه موجودیمون موجودیها چقدر_پول_دارم چقد_پول_دارم پول_دارم پول_دارم_الان چقدر_پول_دارین پول_دارین پول_داریم تو_حسابم تو_حسابه تو_کارتم تو_حسابامه تو_حسابمه تو_حسابمونه پولم_چقدره پول_هست | balance balances account_balance money_do_i_have money_have_i how_much_money money_left_in in_my_account in_my_accounts my_accounts | رصيد رصيدي أرصدة أرصدتي كم_معي كم_أملك كم_لدي_من_المال كم_عندي_فلوس في_حسابي مالي
  account | حساب حسابم حسابهام حسابا حسابام حسابی حسابها کارت کارتم کارتهام کیف_پول به_حساب | account accounts card wallet | حساب حسابي حسابات بطاقة
  worth | خالص_دارایی خالص دارایی_خالص ثروت ثروتم کل_دارایی_منهای_بدهی | net_worth wealth worth_in_total | صافي_ثروتي صافي_الثروة ثروتي
  assets | دارایی دارایی‌ها داراییهام داراییم داراییهایم دارایی_ها سرمایه سرمایهگذاری سرمایه_گذاریم سرمایم | assets investments portfolio investment holdings | أصول أصولي استثمارات
  profit | سود سودش سود_داده سود_کرده ضرر سودم ضررم سود_کردم ضرر_کردم سودده | profit gain gained loss earned_most return | ربح أربح خسارة ربحت حقق
  price | قیمت قیمتش قیمتا قیمتها نرخ فی نرخش | price prices rate exchange_rate | سعر أسعار
  worthIt | ارزش ارزشش میارزه می‌ارزه میارزد می‌ارزد ارزشه | worth value | تساوي قيمة تسوى
  inflation | تورم گرونی گرانی | inflation rising_prices | التضخم تضخم الغلاء
  dues | سررسید سررسیدا سررسیدها سررسیدهای سررسیدهام باید_بدم باید_بدیم باید_پرداخت باید_بپردازم باید_پول_بدم باید_پرداخت_کنم پرداختی پرداخت‌ها پرداختها پرداختهای_آینده پرداختهای بدهکارم_تا پرداختام پرداختیام قبضهای_پیش_رو باید_بپردازیم باید_بریزم | due dues upcoming_payments have_to_pay need_to_pay must_pay bills_due to_pay payments bills_are_due what_bills which_bills | مستحق المستحق استحقاق استحقاقات علي_دفعه مدفوعات يجب_أن_أدفع يجب_أن_أدفعه أن_أدفعه الذي_يجب_أن_أدفعه علي_أن_أدفع ماذا_علي_أن_أدفع
  late | عقب_افتاده عقب‌افتاده عقبافتاده معوق معوقه دیر_شده گذشته_از_موعد عقب_مونده سررسید_گذشته عقب_افتادم عقبم دیرکرد عقب_افتاده‌ها عقب | overdue late missed behind unpaid | متأخر متأخرة متأخرات فائت المتأخر
  loans | قسط قسطم قسطا قسطام قسطها قسطهام اقساط اقساطم وام وامم وامها وامهام قسطی وامی پول_قسط چند_قسط_دیگه چند_قسط_مونده آخرین_قسط | loan loans installment installments instalment instalments mortgage debt_free | قسط أقساط أقساطي قرض قروض قسطي الدفعة_القادمة آخر_قسط
  cheques | چک چکم چکا چکام چکها چکهام چکهایم چکی پول_چک | cheque cheques check checks | شيك شيكات شيكاتي
  issued | کشیدم دادنی پرداختی_من دست_مردم صادر | issued i_wrote | أصدرت
  toMe | دریافتی_من دستمه گرفته_ام از_مشتری دریافتی دریافتیم دریافتیا | | استلمته
  owing | بدهکار بدهکارم بدهکاریم بدهی بدهیم بدهیها بدهیهام بدهیا بدهیام قرض_دارم قرض_داریم بدهیهایم قرضم قرضام قرضا | owe i_owe do_i_owe we_owe debt debts in_debt | مدين علي_دين علي_ديون كم_علي كم_علينا ديوني دين ديون كم_عليا
  owed | طلب طلبم طلبام طلبها طلبهام طلبهایم طلبکار طلبکارم طلبکاریم بهم_بدهکاره به_من_بدهکاره بدهکارن بدهکاره بهم_بده بدهکارند به_ما_بدهکاره بدهکارام بدهکارامون به_من_پول_بدهکار به_من_بدهکار به_ما_بدهکار به_ما_پول_بدهکار بهمون_بدهکار بهمون_بدهکاره بهمون_بدهکارن بهم_پول_بدهکاره بدهکار_است بدهکار_هستند به_من_بدهکار_است به_من_پول_بدهکار_است دست_مردمه | owes_me owe_me owes owes_us owed who_owes_me | مدين_لي لي_عنده لي_عند يدين_لي لي_عليه لي_على
  creditors | طلبکارام طلبکارها طلبکارامون | creditors | دائنون
  lent | قرض_دادم قرض_دادیم | lent lend | أقرضت سلفت
  borrowed | قرض_گرفتم قرض_گرفتیم قرض_کردم | borrowed borrow | اقترضت استلفت
  loanTaken | وام_گرفتم وام_گرفتیم | took_a_loan got_a_loan | أخذت_قرضا
  gaveBack | پس_داد پس_دادم پس_گرفتم برگردوند برگرداند پسم_داد تسویه | paid_back paid_me_back gave_back returned got_back back_from | رد_لي سددت_له أعاد
  shared | دنگ دنگم دنگی دنگها سهم_دنگ خرج_مشترک خرجهای_مشترک | shared_bills split bills_we_share shared | فواتير_مشتركة القطة
  budget | بودجه بودجم بودجه‌ام بودجهام بودجهها بودجههام بودجه_هام بودجهبندی سقف سقف_خرج بودجش بودجهش | budget budgets cap | ميزانية ميزانيات ميزانيتي ميزانياتي
  exceeded | رد_شده رد_کرده رد_شدم رد_کردم زده_بالا ترکوندم میترکونم دارم_میترکونم از_بودجه_گذشته گذشتم زیادهروی زیاده_روی ولخرجی ولخرجی_کردم ولخرجی_کردیم | exceeded over_budget blown blowing went_over go_over gone_over went_above over_the | تجاوزت تجاوز أتجاوز
  goal | هدف هدفم هدفا هدفهام هدفها هدفای هدفهایم هدفام هدفی میرسم برسم برسیم رسیدن | goal goals reach target | هدف أهداف أهدافي هدفي أصل سأصل
  recurring | تکراری تکرارشونده هزینه_ثابت هزینههای_ثابت خرج_ثابت خرجهای_ثابت ثابت تعهد تعهدات اشتراک اشتراکها اشتراکهام قبضهای_ثابت | recurring fixed subscriptions subscription commitments regular_payments | ثابتة التزامات متكررة اشتراكات التزاماتي
  outlook | کم_میارم کم_می‌آورم کم_میاریم کم_میارمش کممیارم میرسه_پولم پولم_میرسه پولم_تا_آخر پول_کم پولم_کافیه کفاف میرسونم پولم_بس دووم_میاره دوام_میاره جریان_نقدی برام_میمونه پول_برام_میمونه بی_پول سر_کرد سر_کنم سر_کنیم سر_میکنیم کفاف_میده پولم_تا_کی پولم_تا_کی_میرسه میرسه_تا کی_پولم_تموم چقدر_دووم به_آخر_ماه به_سر_ماه به_آخر_برج با_حقوقم با_این_حقوق تا_کی_میرسه | run_short short run_out_of_money last_until money_last money_lasts cash_flow make_it enough_money make_ends_meet will_my_money_last would_my_savings_last how_long_will_my_money how_long_will_my_money_last | ينقصني سينقصني يكفيني يكفي_راتبي تدفقي_النقدي إلى_متى_يكفي يكفي_مالي متى_ينتهي_مالي هل_يكفي_مالي
  enough | میرسه کافی کافیه کفایت پولش_رو_دارم پولشو_دارم پول_کافی بس_هست پول_دارم_برای پول_چک پول_قسط | enough cover covered sufficient | يكفي كاف ما_يكفي
  payday | حقوق_بعدی حقوقم_کی حقوق_کی کی_حقوق کی_حقوقم حقوقو_کی حقوقمو_کی حقوقمون_کی روز_حقوق حقوقم_چندمه تا_حقوق تا_حقوق_بعدی تا_واریز_حقوق کی_پول_میاد حقوقشو_کی حقوقش_کی حقوقش_رو_کی | payday get_paid next_salary next_paycheck next_income until_payday salary_come | متى_راتبي موعد_الراتب الراتب_القادم متى_يأتي_راتبي متى_ينزل_الراتب حتى_الراتب حتى_راتبي
  arrives | میاد میاید میان میریزن میریزند میشینه واریز_میشه میرسه_دستم میگیرم میگیریم میریزه ریخته_شده واریز_شده_یا_نه | come comes arrives | يصل يأتي ينزل
  health | وضع_مالی وضعیت_مالی وضعیت_مالیم وضع_مالیم اوضاع_مالی اوضاع_مالیم حال_مالیم اوضاع_پولی وضع_پولیم وضعم وضعیتم اوضاعم وضع_پول اوضاع_پول وضع_خونه وضع_پول_خونه وضع_پولمون اوضاعمون وضعمون | financial_health doing_financially financial_situation my_finances | حالي_المالي وضعي_المالي الوضع_المالي
  report | گزارش خلاصه مرور گزارشی_از | report summary review overview | تقرير ملخص مراجعة
  plan | برنامه برنامه_ماه تقسیم | plan month_plan divide | خطة
  checkin | چکاپ چکاپ_هفتگی مرور_هفتگی | check_in checkup weekly_review | فحص_أسبوعي
  unusual | غیرعادی غیر_عادی عجیب غیرمعمول عجیبی غیرعادیم مشکوک | unusual strange odd anomaly abnormal | غير_معتاد غريب غير_عادي
  unfiled | بیدسته بی_دسته بدون_دسته بدون_دستهبندی دستهبندی_نشده | uncategorized unfiled without_category | بلا_فئة غير_مصنفة
  transaction | تراکنش تراکنشا تراکنشها تراکنشهام تراکنشهای تراکنشام تراکنشی | transaction transactions | معاملة معاملات معاملاتي عمليات
  find | پیدا پیداش بگرد بگردی جستجو دنبال | find search look_for | ابحث اعثر
  delete | حذف حذفش پاک پاکش لغو | delete remove erase cancel | احذف احذفها امسح
  edit | عوض تغییر ویرایش اصلاح درستش تصحیح تغییرش عوضش | edit change correct fix modify | عدل غير صحح
  record | ثبت یادداشت_کن بنویس وارد_کن اضافه | record add log enter write_down | سجل أضف
  remind | یادم_بنداز یادم_بینداز یادم_بندازی یادآوری یادآوری_کن یادآور یادم_باشه یادم_بیار | remind reminder remind_me set_a_reminder | ذكرني تذكير تذكيرا
  note | یادت_باشه یادت_بمونه به_خاطر_بسپار خاطرت_باشه یادت_باشد به_یاد_بسپار | remember remember_that keep_in_mind | تذكر تذكر_أن
  before | قبل_از | before | قبل
  benefit | یارانه عیدی پاداش مستمری کمکهزینه سود_سپرده | bonus allowance subsidy pension | مكافأة عيدية إعانة
  category | دسته دسته‌ای دسته‌بندی دستهبندی | category | فئة تصنيف
  savings | پس_انداز پسانداز پس_اندازم پساندازم پساندازمون | savings | مدخرات مدخراتي
  withdrawn | برداشت برداشتم برداشتیم برداشتها برداشت_شده | withdrawn withdrawals withdrawal withdrew withdraw | سحب سحبت سحوبات السحوبات
  collect | بگیرم بگیریم پس_بگیرم پس_بگیریم وصول | collect get_back | أسترد
  reserve | اضطراری اضطراریم روز_مبادا پس‌انداز_اضطراری پس‌اندازم_چند_ماه پس_اندازم_تا_کی پس‌اندازم_چقدر_دوام | emergency_fund emergency rainy_day reserve reserves savings_last | احتياطي طوارئ الطوارئ احتياطي_الطوارئ شهرا_تكفي_مدخراتي تكفي_مدخراتي
  must | باید | must have_to need_to | يجب لازم
  needs | ضروری ضروریام نیاز نیازها نیازهام ضروریات واجب واجبات | necessary essential essentials needs need | ضرورية ضروري ضروريات الضروريات
  wants | اضافه اضافی غیرضروری غیر_ضروری خواسته خواستهها دلخواه بیخودی بیخود الکی تفننی بیهوده | unnecessary wants non_essential nonessential needless optional | غير_ضرورية غير_ضروري كمالية الكماليات
  gave | دادم دادیم پرداختم پرداختیم پرداخت_کردم پرداخت_کردیم ریختم ریختیم واریز_کردم واریز_کردیم | gave paid | دفعت دفعنا أعطيت أعطينا
  all | همه همش همشون همشو تمام_تراکنش | all every everything | جميع كل_شيء
  you | کی_هستی چی_هستی کی_هستین اسمت_چیه | who_are_you what_are_you your_name | من_أنت ما_اسمك
  that | همون همونو همان همین_یکی اونو اینو همونی | that_one that_transaction this_one | تلك
`;

/** Polite, joining and helping words. Times, numbers and what turns a sentence round never stand here. */
export const fillers = {
  fa: `
    و را رو از به در تو توی با برای برا واسه که این اون آن یه یک من منو ما مرا خودم خودمون هم یعنی بابت سر روی بین تا پول پولم پولی پولا پولام پولمون جان گرمی دونه‌ای
    ها است هست هستش بود بوده بودم شد شده شدم میشه میشود بشه شه کردم کردیم کرده کردن کرد داشتم داشتیم داشته میکشه باشه باشم  
    نه آره اره بله خیر لطفا ممنون مرسی بی زحمت سلام خب خوب الان حالا دیگه دیگر فقط راستی بگو بهم بده نشون نشان نشونم میخوام میخواهم خواستم ببینم بدونم بدونیم میدونی لطف بگید بفرمایید
     آیا ببین گفتی شما عزیز تومن تومان ریال اینقدر انقدر واقعا اصلا سوال ی داش دوست آقا خانم خانوم میگم بگم حساب_کن حساب_کنی یادم_نیست یادم_رفته میدونی_که کلا_این
    چیزی_که تومنه بهش باهاش ازش برام برامون واسم واسمون دست داخل طی توسط طبق مربوط همین مورد بخش قسمت خودش هر مقدار میزان راجع درباره در_مورد بکنم مال پاس مشتریا مشتریها مشتری مردم بانک جور تمدید میشه درمیاد بازنشستگی بازنشستگیم هنوز جمع_شده نوبت  حتی مثلا خیلی یکم کمی حدودا حدود تقریبا دقیقا درست راستش آخه مگه پس اینا اونا اینها آنها ایشون ببخشید ببخش جون قربونت خدایی بالاخره پیش_میره پیش_رفته پیش_رفتم جلو_رفته جلو_میره حساب_کتاب ممنونم متشکرم سپاس بی‌زحمت شروع میگی میگید میفهمی بفهمم ممکنه میدونم نمیدونم نمیدانم فکر فکرکنم احتمالا همیشه بازم هم‌اکنون کلا تاحالا تقسیم_شده تقسیم_شدن یادته خبر خبری چخبر طرف اندازه تعداد_کل  وایسا پاس میشن یا_نه یا_خیر این_دوره ازم از_من نظر از_نظر توشه تو_حسابه پاس_نشده آقای داشت داشتن داشتند داشتید لازم لازمه بدهم بدهیم پولمان پولهام پولهامون خانوم   گفتم میگفتم خودمان واسمون`,
  en: `
    the a an of in on my me i is are was were do did does have has had been to for with at it you please tell show hi hello thanks by from much up us our we so and be am there give_me let know would like need just really ever toman tomans money
    im ive id amount_of dear its get_to their this these those any some each im_not_sure actually currently now right_now yes no quickly ok okay hey want anywhere will would shall may_i did_we make made making being get_an idea an about into onto out over_all roughly approximately exactly maybe perhaps only_just also too then there here they them he she his her something anything thing things stuff kind sort way tell_me_about could_you can_you would_you please_tell wondering curious keep going_on far so_far already yet still lot lots bit take took taken`,
  ar: `
    نعم ب في من عن إلى ما هل هو هي أنا قد و لو_سمحت من_فضلك شكرا مرحبا أن هذه هذا كان كانت على علي لي يا نحن تم مبلغ_من تومان فلوس مال المال ال السلام عليكم أخي اللي حتى أريد_أعرف اعرف أخبرني قل لنا أريد بين الأشياء أشياء التي الذي سوف قد لقد أيضا جدا تقريبا حوالي بالضبط ربما فقط هناك هنا شيء أي_شيء لو رجاء تتوزع موزعة عم بدي ودي أبغى أبي عايز حابب بس طيب ممكن هلأ هلا الآن حاليا إن إنه لأن كل_ما يعني ترى والله حبيبي ياريت كانوا صار صارت أعطني اعطيني هات البنك بنك أحتاج نحتاج خلال المال بالمال فلوسي فلوسنا فلوس نقودي مالي أموالي والآن المبلغ`,
};

/** Words for one thing; the first is how the lexicon and the names are compared. */
export const synonyms = `
  خوراک food غذا طعام أكل
  بازنشستگی بازنشستگیم
  رستوران رستوران‌ها رستورانا restaurant restaurants مطعم مطاعم رستران غذاخوری
  کافه cafe cafes coffee_shop مقهى کافی‌شاپ کافیشاپ
  قهوه coffee قهوة
  تاکسی taxi cab أجرة تاكسي
  سوپرمارکت supermarket groceries grocery بقالة سوپر بقالی سوپری
  نان نون bread خبز نونوایی نانوایی
  بنزین fuel petrol وقود بنزين gasoline
  اجاره rent إيجار کرایه
  حقوق salary wage wages paycheck راتب رواتب معاش
  پوشاک لباس clothes clothing ملابس
  سفر travel trip مسافرت رحلة
  برق electricity كهرباء
  آب water ماء
  گاز gas غاز
  اینترنت internet إنترنت نت
  موبایل mobile phone گوشی تلفن جوال هاتف
  دارو medicine medicines دواء أدوية دوا
  داروخانه pharmacy drugstore صيدلية
  پزشک doctor طبیب دکتر physician
  خانه خونه home house منزل بيت خونم خونمون
  اسنپ snapp snap سناپ سناب
  خودرو ماشین car سيارة ماشینم
  طلا gold ذهب
  نقره silver فضة
  دلار dollar dollars usd دولار
  یورو euro euros
  سکه coin coins عملة
  بیت‌کوین bitcoin btc بیتکوین بيتكوين
  ناهار lunch غداء نهار
  شام dinner عشاء
  صبحانه breakfast فطور
  قبض bill bills فاتورة فواتير
  بیمه insurance تأمين
  مدرسه school مدرسة
  کلاس class classes course دورة
  گوشت meat لحم
  مرغ chicken دجاج
  میوه fruit fruits فواكه فاكهة
  سبزی vegetables خضار
  هدیه کادو gift gifts present هدية هدايا
  تعمیر تعمیرات repair repairs صيانة تصليح
  شارژ charge charges
  سینما cinema movie movies سينما
  تفریح fun leisure entertainment ترفيه
  متروی مترو metro subway
  اتوبوس bus حافلة
  آرایشگاه سلمونی barber hairdresser حلاق
  لپ‌تاپ لپتاپ laptop لابتوب
  شیر milk حليب
  یخچال fridge refrigerator ثلاجة
  نقدی نقد cash نقدا کش
  نمیاید نمیاد نمیان
  فراموش فراموشم forgot forgotten
  رمز رمزم رمزمو password passcode
  بچه بچه‌ها فرزند kids children child أولاد أطفال
`;
