// What people say of the app, one row a matter, in Persian, English and Arabic. "_" joins a phrase, and "~" stands for all forms
// of a verb. What a row with "!" has takes its matter back: "به کجا رسید" asks no way.

export const appMatters = `
  how | =چطور =چطوری =چطو =چجور =چجوری =چه_جور =چه_شکلی =چگونه چجوریه نحوه طریقه طرز راهش راهی راه_حل راهکار چه_راهی کجا کجاست کجاس کجاشه کجان کجاها کدوم_قسمت کدوم_بخش کدوم_صفحه کدوم_گزینه کدوم_دکمه کدوم_منو چیکار_کرد~ چکار_کرد~ چیکارش_کرد~ چکارش_کرد~ چیکار_باید چکار_باید چه_کار_کرد~ چه_کاری_کرد~ چه_کار_باید باید_چی باید_چه چی_زد~ یادم_بده یاد_بده یادم_بدید راهنماییم_کن بلد_نیستم بلد_نبودم آموزش_داد~ آموزش_خواست~ آموزش_برنامه آموزش_اپ آموزش_استفاده آموزش_کار دکمه دکمش گزینه تنظیم تنظیمش تنظیمات راه_داره راهی_داره کدام_قسمت کدام_بخش کدام_صفحه کدام_گزینه کدام_دکمه چه_باید باید_چه راهی_هست راهی_نیست راهی_وجود مسیرش چطور_میشه از_چه_طریقی به_چه_صورت چه_جوری_باید کجاس کجا_هستش منوش قسمتش کدوم_ور چیو_بزنم چیو_باید کدومو_بزنم چیو_میزنم کاری_کن~ باید_جایی جایی_رو_بزنم کاری_لازمه | how_do how_to how_can how_does how_would how_should how_could how_i how_on_earth where_do where_can where_is where_are wheres where_to where_would where_should where_i way_to a_way steps teach_me show_me_how what_do_i_do what_should_i_do what_can_i_do what_do_i_press which_button which_menu which_page which_section setting settings button what_is_the_way whats_the_way how_would_one walk_me_through instructions howto wheres | كيف كيفية طريقة شلون ازاي وين أين فين منين شو_أعمل ماذا_أفعل ايش_أسوي شنو_أسوي شسوي زر إعدادات علمني خطوات كيفاش شنو_أسوي ايش_أعمل من_وين من_أين أي_زر أي_قسم أي_صفحة شلون_أسويها
  !edit | تغییر_=کرده تغییر_=کرد تغییر_=نکرده تغییر_=نکرد |  |
  !how | به_کجا کجا_رفت~ کجا_رسید~ کجا_خرج کجا_هدر کجا_داره کجا_دار~_میره | how_i_am how_is_it_going | وين_وصلنا وين_وصلت وين_وصل وين_صرنا
  already | =شده =شد =رفته =اومده | already has_been have_i have_we did | تم انخصم
  howMuch | چقدر چقد چقدره چقدم چند چنده چندتا چندمه چندم چنتا کیه چه_وقت =کی بیشترین کمترین چه_مبلغی | how_much how_many how_long how_often when =most | كم قديش متى بكم شكد أكثر
  has | =داره =نداره =دارین =دارید | have has | فيه عندكم
  can | چنین_کاری چنین_امکانی همچین_کاری میشه نمیشه میتون~ تونست~ امکان امکانش قابلیت بلدی بلده ندارین دارین دارید نمیتون~ امکانپذیر امکان_پذیر شدنی شدنیه قابل مجازم اجازه_میده راهی_هست راهی_نیست هم_میشه | can could possible able is_there does_it allow am_i_able can_i can_you can_we would_it is_it_possible do_you_have does_it_have any_way | ممكن يمكن أقدر نقدر أستطيع بإمكاني يمديني هل فيه فيني يصير ينفع هل_يمكن يوجد في_طريقة تقدر يقدر يستطيع تستطيع بتقدر نگدر
  or | یا | or | أو ولا أم والا لو
  itself | خودش خودت خودتون خودکار اتومات اتوماتیک برنامه_حساب برنامه_میکنه برنامه_خودش خود_برنامه خودبخود خود_به_خود | itself automatically automatic auto by_itself on_its_own does_it_do does_the_app | تلقائيا تلقائي لحاله لوحده بنفسه أوتوماتيك التطبيق_يحسب
  myself | خودم دستی | myself by_hand manually | بنفسي يدويا بإيدي
  if | اگه اگر =اگ =اگ_از چنانچه درصورتی | if | إذا لو
  happens | چی_میشه چی_شد~ چه_اتفاقی چه_میشود نمیذاره جلومو جلوی_خرجمو | what_happens happen happens stop_me stops_me | شو_يصير ايش_يصير ماذا_يحدث يمنعني
  misheard | =زدی =نوشتی =فهمیدی من_گفتم گفتم_نه ثبت_کردی حساب_کردی من_که_نگفتم | i_said i_told_you thats_not_what you_wrote you_put you_got_it_wrong | أنا_قلت قلت_لك كتبت_غلط
  why | چرا علتش | why how_come | ليش لماذا ليه
  notNow | نمیرسه نرسید نرسیده نمیاد نیومد نیومده نمیده نداد نمیشه نشد نشده نمیگه نگفت نمیکنه نکرد نکرده نمیاره نمیره نمیمونه | doesnt didnt isnt wont not never stopped | ما لا لم مو مش
  meaning | یعنی معنی معنیش معنای منظور_از به_چه_معناست اصطلاح دیگه_چیه اصلا_چیه دیگه_چی_هست چیه_اصلا یعنی_چی | mean meaning stands_for stand_for | يعني معنى معناها
  means | یعنی معنی معنیش منظور_از منظورش چیه چی_هست به_چه_درد به_چه_دردی به_درد_چی یعنی_چی یعنی_چه چیست به_چه_معناست معنای معنایش کاربرد کاربردش چیکار_میکنه چکار_میکنه به_چه_دردی_میخوره چی_هست چیو_نشون چیو_نشان متوجه_نمیشم نمیفهمم_چیه | mean means meaning what_is whats what_does what_are whats_the_point stand_for explain | يعني معنى معناها ما_هو ما_هي شو_هو شو_هي وش_معنى شنو_يعني فائدة ماذا_تعني
  differs | فرق فرقش تفاوت تفاوتش تفاوتشون فرقشون یکیه یکی_هستن چه_فرقی | difference differ different distinction not_the_same as_opposed_to | الفرق فرق يختلف الاختلاف اختلاف

  record | ثبت ثبتش نوشت~ وارد_کرد~ واردش یادداشت درج اضافه اضافش زد~ بیار~_تو اد_کرد~ ادش بزنمش وارد_کرد~ واردش_کرد~ وارد_میشه نوشته_میشه درج_کرد~ ثبت_کرد~ بذارمش نوشتنش ثبتشون | record enter log note_down write_down write add put type_in register jot_down enter_it put_in put_it log_it | سجل أسجل نسجل تسجيل سجلت سجلته أضيف إضافة أدخل إدخال أكتب أحط حط أدون تدوين أكتبه أدخله
  make | ساخت~ درست_کرد~ ایجاد تعریف_کرد~ جدید اضافه اضافش گذاشت~ بیارمش راه_انداخت~ باز_کرد~ تعیین تنظیم_کرد~ اد_کرد~ ساختن درستش_کرد~ برقرار | make create new set_up set add open enable switch_on turn_on activate | أنشئ إنشاء أسوي أعمل أضيف إضافة جديد جديدة أحدد أضع أفتح أفعل تفعيل أشغل تشغيل
  delete | پاک پاکش حذف حذفش خط_زد~ از_بین_برد~ پاکشون حذفشون پاک_کردن لغو_کرد~ کنسل ریموو | delete remove erase get_rid_of clear wipe scrap bin drop take_off | أحذف حذف أمسح مسح أشيل ألغي إلغاء أتخلص
  deleted | پاک_=کردم پاکش_=کردم پاک_=شد پاک_=شده حذف_=کردم حذفش_=کردم حذف_=شد پاک_=کردیم پاک_=کرده | deleted i_deleted got_deleted erased removed | حذفت حذفته مسحت مسحته انحذف انمسح
  edit | ویرایش ویرایشش اصلاح اصلاحش تغییر تغییرش عوض عوضش درستش درست_کرد~ تصحیح ادیت تغییرشون اصلاحشون درستشون زیاد_کرد~ زیادش کم_و_زیاد بیشترش بالا_برد~ جابجا_کرد~ جابهجا_کرد~ منتقلش منتقل_کرد~ به_روز_کرد~ | edit change correct fix amend modify put_right raise increase lower move_it adjust rename | أعدل تعديل أعدله أغير تغيير أصحح أصلح أزيد أرفع أنقل
  wrong | اشتباه اشتباهی اشتباهه اشتباها غلط غلطه دستم_خورد~ سوتی عوضی اشتباها سهوا به_اشتباه خطا گند_زد~ خراب_کرد~ نادرست اشتباهم | wrong wrongly mistake mistakenly incorrect typo accident accidentally misclicked mix_up mixed_up messed_up botched | غلط خطأ بالغلط بالخطأ غلطت أخطأت خاطئ خطأت لخبطت
  twice | دوبار دو_بار تکراری تکراریه دوبل | twice duplicate double doubled two_times duplicated | مرتين مكرر مكررة تكرر
  undo | برگردوند~ برگردون برگشت_داره برگشت_نداره پس_گرفت~ واگرد لغوش آندو بازیابی بازگردانی بازگشت بازگشتی بازگرداند~ برمیگرده برگرده برگردونمش قابل_برگشت | undo restore recover bring_back get_it_back get_them_back revert take_it_back come_back reverse | أتراجع تراجع أرجعه أرجعها استرجاع أسترجع استعادة يرجع
  later | بعدا بعدش بعدن بعد | later afterwards after | بعدين لاحقا بعدها
  see | دید~ ببینمش پیدا پیداش نشون_داد~ مشاهده نمایش بفهمم بفهمیم | see find look view show look_up check viewing find_out | أشوف أرى ألاقي أعثر أجد أعرض مشاهدة أعرف رؤية
  lost | پیداش پیدا_نکرد~ پیدا_نمیکنم پیداشون گم_شد~ نیستش غیبش_زد~ نمیبینمش پیداش_نیست کو | cant_find cannot_find disappeared vanished missing nowhere | ما_لقيت اختفى اختفت ما_أجد لا_أجد  وينه وينها
  notThere | تو_لیست_نیست لیست_نیست تو_برنامه_نیست تو_فهرست_نیست اینجا_نیست نیست_اینجا | isnt_there not_there not_in_the_list not_listed isnt_listed | غير_موجود مو_موجود مش_موجود
  several | چندتا چند_تا همه_با_هم یکجا یه_جا یهجا باهم پشت_سر_هم یکی_یکی دونه_دونه یکجا یجا همشون همشو کلشون همرو همه_رو | several multiple at_once all_together one_by_one bulk all_of_them in_one_go | عدة دفعة_واحدة كلها مرة_واحدة كلهم
  many | زیاد خیلی هی مدام همش دم_به_دقیقه | many too_many constantly keeps always | كثير كثيرة دايما باستمرار

  expense | خرج هزینه خرید پرداخت | expense purchase spending spent bought payment shopping | مصروف مصاريف مصروفات شراء مشتريات اشتريت
  income | درآمد حقوق دستمزد دخل | income salary wage earnings | دخل راتب
  gift | هدیه کادو عیدی چشم_روشنی بهم_داد بهمون_داد پول_=داد پولی_=داد پول_=دادن یه_پولی_=داد | gift present gave_me given_to_me | هدية عيدية أعطتني أعطاني
  amount | مبلغ رقم قیمت عدد صفر رقما مبلغا اعداد | amount amounts figure figures number numbers zero price | مبلغ مبالغ رقم أرقام صفر
  entry | تراکنش یکیش یکیشو ثبتی | transaction entry one_of_them | معاملة معاملات عملية
  transfer | انتقال کارت_به_کارت جابجا جابه_جا ریخت~ منتقل | transfer transferred moved move | تحويل حولت أحول نقلت
  own | پول_خودم پول_خودمه حساب_خودم حسابای_خودم بین_حساب بین_حسابام بین_کارت | my_own own_accounts between_accounts between_my_accounts my_other_account | بين_حساباتي حسابي_الثاني
  account | حساب کارت بانک بانکی کارتم | account card bank | حساب بطاقة بنك
  closedDown | بستم ببندمش بسته_شد~ باطل_کرد~ | closed closing_the_account dont_use_anymore | أغلقته أغلقت
  balance | موجودی مانده موجودیش ماندهی | balance | رصيد
  differsFromBank | نمیخواند نمیخوانند نمیخونه نمیخوند نمیخونن جور_نیست جور_درنمیاد با_بانک_فرق یکی_نیست مغایرت کمتر_از_بانک اختلاف اختلاف_داره فرق_داره_با_بانک با_موجودی_بانک_فرق با_بانک_نمیخونه یکی_نیستن بیشتر_از_بانک | doesnt_match does_not_match dont_match doesnt_agree different_from_my_bank off_by not_the_same_as_the_bank my_bank_says the_bank_says bank_shows | ما_يطابق لا_يطابق يختلف_عن_البنك البنك_يقول فرق_عن_البنك
  category | دسته دسته_بندی دستهبندی گروه | category categories | فئة فئات تصنيف تصنيفات دسته
  name | اسم اسمش نام نامش | name rename called | اسم اسمها
  split | تیکه_تیکه تیکه تقسیم تفکیک جداجدا جدا_جدا چند_دسته دوتا_دسته | split divide separate_categories several_categories two_categories | تقسيم أقسم
  less | کم_کن~ =کمتر کمتر کمش_کن~ صرفهجویی صرفه_جویی بمونه_برامون بمونه_برام هدر | less save cut_back cut_down spend_less | أقل أوفر أقلل
  apart | جدا سوا قاطی قاطیه مجزا جداگانه | separate separately apart mixed | منفصل منفصلة أفصل فصل مختلطة
  shop | مغازه دکون دکان شرکت کاسبی کارگاه کسبوکار کسب_و_کار | shop business company | محل دكان شركة تجارة
  budget | بودجه سقف | budget budgets | ميزانية ميزانيات بودجه بودجة
  exceeded | رد_کرد~ رد_شد~ بیشتر_خرج بیشتر_بشه زد_بالا تموم_بشه گذشت~ | exceed over_the over_it go_over went_over past_it | تجاوزت أتجاوز تجاوزتها تخطيت زدت
  goal | هدف پسانداز پس_انداز قلک | goal goals saving savings | هدف أهداف توفير ادخار
  takeOut | برداشت بردارم برداشت_کرد~ برداشتن برش_دار~ برداشت_از برداشتش | withdraw take_out take_money_out | أسحب سحب
  loan | قسط اقساط وام | loan installment installments instalment mortgage | قرض قسط أقساط اقساط
  paid | دادمش داد~ پرداخت پرداختش پرداخت_کرد~ | paid pay | دفعت دفعته سددت
  cheque | چک | cheque cheques check | شيك شيكات صك صكوك
  cashed | پاس پاسش وصول وصولش نقد_شد~ | cashed cleared clear | صرف صرفته انصرف
  passedOn | خرج_=بشه خرج_=بشود خرج_=شد خرج_=شده خرج_=کنم خرج_=کنیم خرجش_=کنم خرجش_=کنیم خرج_کردن | endorse endorsed pass_on | تظهير
  bounced | برگشت برگشتی برگشت_خورد~ برگشت_زد~ | bounced bounce returned | ارتد راجع مرتجع رجع
  theirs | گرفتم از_مردم دریافتی | received | استلمته
  debt | بدهی طلب قرض نسیه بدهکار طلبکار دستی_داد~ | debt debts owe owes owed lent borrowed | دين ديون سلف استدنت سلفت
  part | یه_کمش یکمشو نصف بخشی یه_مقدار نصفشو | part partly half some_of_it | جزء نصف بعض
  settled | تسویه صاف | settled settle | مسدد تسوية
  halfTheirs | نصفشو نصفش سهمش سهمشون دنگ دنگشون دنگی دونگ مشترک شریکی قراره_بدن دونگشون دنگ_بقیه بقیه_رو_چطو سهم_بقیه سهم_هر_کس بقیه_باید برای_همه_حساب همه_رو_من_دادم پول_همه | their_share half split_the_bill shared_bill chip_in their_half others_owe split_with chip_in their_part paid_for_everyone paid_for_all paid_for_us_all | حصته حصتهم نصفها مشترك قطية حصة_الباقين دفعت_عن_الكل أقسمها_عليهم عليهم
  owned | طلا سکه دلار دارایی ملک زمین سهام بورس ارز النگو النگومو انگشتر گردنبند باغ آپارتمان | gold coin coins dollars asset assets land stocks shares bracelet necklace ring jewellery flat garden | ذهب ليرة دولار أرض أسهم أصل أصول إسوارة سوار خاتم شقة بستان
  todaysPrice | قیمت_روز روز_حساب ارزشش قیمتش_آپدیت | todays_price current_price market_price its_value | سعر_اليوم قيمتها
  price | قیمت نرخ | price prices rate rates | سعر أسعار
  source | از_کجا_میار~ از_کجا_میاد از_کجا_میگیر~ از_کجاست منبع منبعش لحظه_ای لحظهای دقیقه معتبره واقعیه از_کجا_میاری از_کجا_میفهمی از_کجا_میفهمه از_کجا_میدونی چجوری_قیمت | come_from source live accurate where_do_you_get reliable how_do_you_know where_does_it_get | من_وين_تجيب مصدر مصدرها لحظي دقيقة من_وين_تعرف
  hours | ساعتای_کار ساعت_کاری ساعت_کارم ساعت_کلاس ساعتای_کلاس ساعتای ساعتی_پول کارکرد اضافهکاری ساعت_شیفت شیفتامو ساعت_اضافه شیفتهامو ساعتی_حقوق | working_hours my_hours hours shifts overtime timesheet hourly | ساعات_العمل ساعات_عملي دوام مناوبات
  cash | نقد نقدی | cash | نقدا كاش
  matters | فرقی فرق_کرد~ مهمه کدوم | matter matters which | يفرق يهم أي
  past | پارسال قدیمی ماه_قبل ماه_پیش دیروز هفته_پیش عقب قدیم قبلی گذشته روزای_قبل روزهای_قبل تاریخ_خودشون تاریخ_خودش چند_روز_پیش روزای_گذشته پریروز عقب_موندم | past old backdate yesterday last_week last_month earlier_date previous_days missed_days the_day_it | قديم أمس الماضي الأيام_الماضية بتاريخه بتاريخها
  date | تاریخ تاریخش روزش | date day | تاريخ
  recurring | هر_ماه هرماه ماهانه ماهیانه تکرار تکرارشونده هر_هفته هر_روز هر_بار هفتگی شنبه_به_شنبه هر_شنبه هر_جمعه هر_سال سالانه | every_month monthly recurring repeat each_month every_time every_week weekly every_friday yearly | كل_شهر شهري متكرر شهريا كل_مرة أسبوعي كل_أسبوع
  refund | مرجوع مرجوعی پس_فرستاد~ پولشو_پس پولمو_پس پس_داد~ پس_دادم | refund refunded returned_it sent_back money_back | استرجعت رجعته مرتجع استرداد
  excluded | حساب_نشه حساب_نکنه تو_گزارش_نیاد نیاد_تو_گزارش جزو_خرج_نباشه جزو_خرجم_نباشه جزو_خرجا_نباشه | not_count leave_out exclude excluded dont_count not_counted | ما_ينحسب لا_يحسب أستثني
  tag | برچسب تگ هشتگ توضیح توضیحی | tag tags note comment label | وسم وسوم ملاحظة

  photo | عکس تصویر دوربین اسکن | photo picture image scan camera snap | صورة أصور تصوير
  receipt | رسید فاکتور فیش صورتحساب | receipt bill invoice slip | إيصال فاتورة وصل
  reads | خوند~ تشخیص | read recognise recognize detect scan | يقرأ يتعرف
  sms | پیامک اساماس اس_ام_اس مسیج | sms text_messages bank_texts bank_messages bank_message text_message bank_text texts_from | رسالة_البنك رسائل_البنك رسائل مسجات
  copy | کپی چسبوند~ پیست | copy paste | أنسخ نسخ لصق
  reminder | یادآور یادآوری یادم_نره یادم_انداخت~ یادم_آورد~ یادم_موند~ آلارم خبر_داد~ | reminder reminders remind alarm | تذكير ذكرني يذكرني تذكيرات
  earlier | زودتر جلوتر از_قبل چند_روز_قبل روز_قبل روز_قبلش | earlier in_advance days_before beforehand ahead | أبكر قبلها مسبقا قبل_بيوم
  hour | ساعت ساعتش وقتش | time hour | وقته ساعته
  notice | نوتیف نوتیفیکیشن نوتیفیکشن اعلان اعلانات پیغام هشدار | notification notifications push pop_up popup | إشعار إشعارات
  sound | صدا زنگ دینگ ساکت بیصدا بی_صدا سایلنت خفه مزاحم خاموش | sound noise silent quiet mute beep silence ringing | صوت صامت كتم يزعج هدوء
  night | شب نصفشب نصفه_شب نصف_شب خواب جلسه | night nights asleep sleep midnight meeting | ليل الليل نوم ليلا
  alert | خبر_داد~ اطلاع_داد~ مطلع خبرم هشدار بهم_بگ~ بهم_گفت~ باخبر | alert notify tell_me warn let_me_know | نبهني تنبيه خبرني ينبهني
  reaches | رسید~ رد_شد~ پایین_اومد~ بالا_رفت~ ارزون_شد~ گرون_شد~ | reaches hits goes_above goes_below drops rises falls | يوصل وصل ينزل يصعد يطلع
  report | گزارش نمودار آمار | report reports chart charts statistics graph | تقرير تقارير رسم_بياني
  compared | مقایسه کنار_پارسال بذارم_کنار کنار_هم کنار_ماه | compare comparison side_by_side | مقارنة أقارن
  excel | اکسل پیدیاف پی_دی_اف خروجی پرینت چاپ سیاسوی نسخه_چاپی چاپی پرینتش خروجیش | excel pdf spreadsheet csv export print printout hard_copy paper_copy | إكسل تصدير طباعة أطبع ورقي أصدر_كشفا أصدر_كشف أستخرج_كشف أستخرج_كشفا كشف_بالمصاريف
  search | جستجو جست_وجو جستوجو سرچ گشت~ فیلتر سرچش جستجوش | search filter look_up | بحث أبحث تصفية

  dark | سیاه مشکی تاریک تیره دارک دارکمود حالت_شب | dark dark_mode night_mode black darker | داكن أسود مظلم ليلي غامق
  light | نور نورش روشنه سفیده | bright light glare too_white blinding | ساطع ضوء
  eyes | چشم چشمم چشمام چشمامو اذیت کور | eyes hurts hurt | عيني عيوني يؤلم
  screen | صفحه صفحش پسزمینه پس_زمینه تم تمش زمینه رنگ رنگش برنامه اپ حالت مود | screen theme background mode app look colour color | شاشة خلفية وضع مظهر تطبيق
  small | ریز ریزه درشت درشتتر بزرگتر کوچیکه عینک بزرگ بزرگش | small tiny bigger larger big magnify | أكبر صغير صغيرة كبير نظارة
  letters | نوشته خط خطا خطاش فونت فونتش حروف متن متنش | text letters writing font text_size print_is | خط كتابة
  notSeen | نمیبینم نمیبینه نمیبینن نمیتونم_بخونم خوندنش_سخته عینک | cant_see cant_read hard_to_read glasses | ما_أشوف ما_أقدر_أقرأ
  language | زبان زبون زبانش زبونش انگلیسی فارسی عربی ترکی کردی | language english persian farsi arabic turkish | لغة عربي إنجليزي عربية بالعربي بالفارسي فارسي تركي كردي
  calendar | میلادی شمسی قمری شمسیش ژانویه | gregorian solar jalali lunar persian_calendar january | ميلادي هجري شمسي
  rial | ریال ریالی | rial rials | ريال
  toman | تومن تومان تومنه | toman tomans | تومان
  unit | واحد واحدش ارز_پیش_فرض | unit currency | العملة
  hide | مخفی قایم پنهان نبینه نبینن نفهمه نفهمن ستاره معلوم_نباشه لو_نره | hide hidden secret not_see wont_see doesnt_see find_out invisible | أخفي إخفاء مخفي ما_يشوف سر
  child | بچه پسرم دخترم بچم کسی غریبه فضول | kid kids child children son daughter somebody anyone | ولد ابني بنتي الأولاد طفل أحد
  password | رمز پسورد پین گذرواژه | password passcode pin | كلمة_السر كلمة_المرور الرقم_السري باسورد الرمز رمزي
  lock | قفل اثر_انگشت تشخیص_چهره اثرانگشت فیس_آیدی انگشتم | lock locked fingerprint face_id biometric touch_id thumbprint | قفل بصمة أقفل
  forgot | یادم_رفت~ یادم_رفته یادم_نیست یادم_نمیاد فراموش گم_کرد~ خاطرم_نیست | forgot forgotten cant_remember dont_remember lost | نسيت ناسي ما_أتذكر
  enterApp | راه_نمیده راهم_نمیده وارد_نمیشه نمیتونم_وارد نمیذاره_وارد وارد_برنامه | cant_log_in cant_sign_in locked_out cant_get_in log_in sign_in | ما_أقدر_أدخل تسجيل_الدخول ما_يخليني_أدخل ما_يدخلني
  phone | گوشی تبلت موبایل تلفن | phone mobile handset | جوال هاتف تلفون موبايل
  newPhone | گوشی_عوض گوشیمو_عوض گوشیم_عوض گوشی_جدید گوشی_نو گوشی_تازه گوشیم_خراب گوشیم_شکست~ گوشیم_سوخت~ | new_phone change_my_phone change_phone changing_phones change_phones switch_phones replace_my_phone phone_breaks phone_dies another_phone changed_phones changed_my_phone | جوال_جديد هاتف_جديد غيرت_جوالي أغير_جوالي أغير_هاتفي غيرت_هاتفي
  goneAway | پرید~ میپره از_بین_میره از_بین_بره پاک_میشه پاک_بشه پاک_شد~ از_دست_داد~ | lose lost disappear get_lost gone deleted kept | تضيع يضيع تروح يروح تختفي تنمسح أفقد
  books | حساب_کتاب حسابکتاب حساب_و_کتاب اطلاعات داده همه_چی همهچی چیزایی | data records books everything information history | بيانات معلومات كل_شيء حساباتي
  stolen | دزدید~ گم_شد~ گم_کرد~ گمش دزد | stolen lost steal | انسرق ضاع ضاعت سرق
  mobileNumber | شماره خطم خط_جدید سیمکارت سیم_کارت | number sim new_number | رقمي رقم شريحة
  wholeApp | خودمو_از_این خودمو_پاک حساب_کاربری از_این_برنامه از_برنامه اکانت عضویت همه_اطلاعاتمو | my_whole_account close_my_account delete_my_account my_data my_profile leave_the_app everything_about_me myself_from | حسابي_بالكامل حسابي_في_التطبيق كل_بياناتي من_التطبيق حسابي_نهائيا
  offline | آفلاین بی_نت بینت بدون_نت بدون_اینترنت بی_اینترنت اینترنت_نداشت~ نت_قطع نت_نبود~ نت_نباشه نت_نداشت~ نتم_قطع اینترنت_قطع اینترنتم_قطع اینترنت_نباشه آنتن_ندارم آنتن_نداره | offline without_internet without_the_internet no_internet without_wifi no_signal no_connection no_wifi without_a_connection | بدون_إنترنت بدون_انترنت بدون_نت بلا_إنترنت من_غير_نت أوفلاين بلا_نت النت_يقطع ماكو_نت مافي_نت
  sync | سینک همگام همگامسازی اون_گوشیم گوشی_دیگم | sync synced syncing other_phone other_device | مزامنة يتزامن تزامن
  free | پولیه پولی_میشه مجانی مجانیه رایگان رایگانه اشتراک_داره اشتراک_بخرم حق_عضویت نگی_پول_بده پول_میگیره پول_میگیرین پول_میگیرید پرمیوم پریمیوم نسخه_پولی حق_اشتراک ویآیپی قیمت_برنامه قیمت_اپ چند_میگیرین_ماهی تخفیف_اشتراک | free_of_charge is_it_free is_this_free app_free cost_money subscription charge_me app_cost pay_for_the_app pay_for_this paid_app premium price_of_the_app paid_version discount_on how_much_is_the_app how_much_does_the_app | مجاني مجانا ببلاش بفلوس اشتراك النسخة_المدفوعة سعر_التطبيق
  safe | محفوظ محفوظه امنه امن امنیت درز لو_نره جایی_نره جایی_نمیره جایی_نمیرن محرمانه جایی_فرستاد~ جایی_میره جایی_فرستاده اداره_مالیات مالیات_بفهمه دست_مالیات فروخت~_اطلاعات اطلاعاتو_فروخت~ اطلاعات_فروخت~ هک هکم کی_میبینه کسی_میبینه کس_دیگه کسی_میخونه کسی_ببینه کسی_بخونه دست_کسی_افتاد~ دست_غریبه دست_دیگران دست_بقیه به_کسی_میدین به_کسی_نمیدین به_کسی_میدید به_کسی_نمیدید به_کسی_میدهید به_کسی_نمیدهید | safe secure privacy private share_my_data share_our_data tax_office taxman sell_my_data sell_data sells_data hacked who_sees who_can_see leak anyone_read anyone_see someone_read somebody_read | آمن آمنة أمان خصوصية الضرائب تبيعون يبيعون اختراق سرية من_يشوف أحد_يقرأ أحد_يشوف
  outsiders | غیر_از بهغیر غیر_ما =جز =بجز غریبه غریبهها غریبه‌ای بیگانه بیگانگان دیگران بیرون_از کسی هیچکس هیچ_کس کس_دیگر کس_دیگری کس_دیگه کس_دیگهای نفر_دیگه شخص_دیگر شخص_دیگری فرد_دیگر فرد_دیگری افراد_دیگر افراد_دیگری دیگری آدمای_دیگه بقیه همسایه همسایهها همکار فامیل دوستام دوستانم مردم دولت بانک سازنده سازندگان کارمندان چه_کسی چه_کسانی کی_میتون~ کیا | anyone_else anybody_else someone_else somebody_else who_else nobody_else no_one_else other_people others_see others_have strangers stranger outsiders anyone_outside anybody_outside anyone_besides anybody_besides anyone_apart anyone_except neighbours neighbors colleagues the_government your_staff your_company | أحد_غير أحد_غيرنا أحد_غيري أحد_آخر أحد_غريب حد_غيرنا حد_غريب يشوف_أحد يرى_أحد حد_يشوف غيرنا غريب الغرباء غرباء الآخرون الآخرين شخص_آخر أشخاص_آخرون الجيران الحكومة الناس
  theyLook | =ببینه =ببینن =ببیند =ببینند =میبینه =میبینن =میبیند =میبینند =نمیبینه =نمیبینن =نمیبیند =نمیبینند =بخونه =بخونن =بخواند =بخوانند =میفهمه =میفهمن =میفهمد =میفهمند دسترسی_داره دسترسی_دارن دسترسی_دارد دسترسی_دارند دسترسی_داشته دسترسی_نداره دسترسی_ندارن دسترسی_ندارد دسترسی_ندارند باخبر_ش~ باخبر_شد~ خبردار_شد~ وارد_دفتر وارد_حساب وارد_حسابمون | see access read look_at view | يشوف يشوفون يرى يرون رؤية يطلع_على الاطلاع الوصول يوصل يشوفوا
  !theyLook |  | i_see you_see we_see want_to_see like_to_see |
  bankAccess | به_بانک_وصل وصله_به_بانک به_حسابم_وصل از_حسابم_پول_برداشت~ پول_برداشت~_از_حسابم از_حسابم_کم دسترسی_به_حساب به_حسابم_دسترسی | connected_to_my_bank linked_to_my_bank access_my_bank access_to_my_bank take_money_from_my connect_to_my_bank | متصل_بالبنك مربوط_بالبنك يسحب_من_حسابي
  spouse | شوهرم زنم خانمم خانومم همسرم آقامون خانواده پسرم دخترم داداشم خواهرم مامانم بابام شریکم | husband wife spouse partner family son daughter | زوجي زوجتي مراتي العائلة أهلي شريكي جوزي
  together | باهم با_هم دوتایی مشترک هردومون دو_نفری دونفری دو_نفره هردو هر_دو دوتاییمون | together both_of_us jointly joint shared two_of_us both_use | معا سوا مشترك اثنينا أشارك_زوجي أشارك_زوجتي أشارك_الحساب مشاركة_الحساب نستخدمه_سوا
  sees | =ببینه =ببینن =میبینه =میبینن =بزنه =بزنن =بنویسه =بنویسن =ببیند =بنویسد وارد_بشه وارد_بشن استفاده_کنه استفاده_کنن داشته_باشه شریک وصل_بشه دسترسی ببینن استفاده_کنیم وارد_شه مشترک_ببینیم | see use enter record access share join have_it | يشوف يستخدم يدخل يسجل نتشارك مشاركة رؤية_مصاريفي رؤية_حساباتي يرى ترى تشوف
  theirPhone | گوشی_خودم گوشی_خودش گوشیش گوشی_اون گوشی_خودشون | own_phone his_phone her_phone their_phone | جواله جوالها هاتفه هاتفها
  computer | کامپیوتر کامپیوترم مرورگر ویندوز دسکتاپ آیفون ایفون آیپد تبلت اندروید نسخه_وب لپتاپم_باز رو_لپتاپ روی_لپتاپ لپ_تاپ_باز رو_لپ_تاپ پیسی رو_سیستم تو_کامپیوتر | computer desktop browser website iphone ipad tablet android on_my_laptop on_a_laptop pc mac | كمبيوتر متصفح آيفون ايفون تابلت على_اللابتوب الكمبيوتر
  app | برنامه اپ اپلیکیشن وارنو نصب | app install program varnu | تطبيق برنامج وارنو
  support | پشتیبانی پشتیبان آدم_واقعی اپراتور شکایت سازنده | support human_being real_person contact_you complaint speak_to_someone | الدعم إنسان_حقيقي أتواصل شكوى
  voice | ویس وویس صوتی صدامو میکروفون حرف_بزنم با_صدا با_صدام صدامو_بفرستم بلند_بگم بخونم_برات نمیتونم_تایپ نمیتونم_بنویسم | voice microphone speak dictate talk_to_you typing by_voice out_loud | صوتي أتكلم مايك ميكروفون بالصوت أحكي_لك
  understands | فهمید~ شنید~ حوصله گوش_داد~ بگم | understand instead hear listen | تفهم تسمع بدل
  confirm | تایید تائید تاییدش | confirm confirmation approve confirming | تأكيد أؤكد أكد
  saved | ثبت ذخیره نوشت~ | saved recorded save stored | انحفظ محفوظ تسجل
  closes | بست~ خارج_بشم بیام_بیرون | close closing exit quit shut | أغلق أسكر سكرت أطلع
  widget | ویجت | widget | ودجت ويدجت
  homeCards | چیدمان صفحه_اصلی صفحه_اول | home_page layout home_screen | الصفحة_الرئيسية الرئيسية
  update | آپدیت بروزرسانی به_روزرسانی نسخه_جدید آخرین_نسخه نسخه نسخش ورژن | update_the_app updating new_version latest_version version | تحديث النسخة_الجديدة الإصدار نسخة_التطبيق
  logOut | لاگ_اوت خروج_از از_حساب_خارج از_حسابم_خارج خارج_شد~_از_حساب | log_out sign_out logout | تسجيل_خروج تسجيل_الخروج أسجل_خروج أطلع_من_الحساب أخرج_من_الحساب الخروج_من_الحساب أطلع_من_حسابي أخرج_من_حسابي
  backup | پشتیبان_از بکاپ بک_آپ پشتیبانگیری پشتیبان_گیری نسخه_پشتیبان نسخه_ی_پشتیبان | backup back_up backed_up | نسخة_احتياطية نسخ_احتياطي نسخة_من_بياناتي نسخة_من_معلوماتي يحفظ_نسخة تحفظ_نسخة نسخة_من_البيانات
  kept | کجا_ذخیره کجا_نگه کجا_میمونه ذخیره_شد~ کجا_نگهداری اطلاعاتو_نگه اطلاعات_نگه رو_سرور | stored where_is_it_kept saved_where kept_where on_a_server in_the_cloud | يتخزن محفوظة_وين مخزنة
  onlyLook | فقط_ببینه فقط_دیدن فقط_نگاه فقط_مشاهده نتونه_عوض نتونه_تغییر نتونه_دست دست_نزنه چیزی_رو_عوض_نکنه چیزی_را_تغییر | read_only only_look just_look view_only only_see cant_change without_changing | يشوف_بس بس_يشوف دون_تعديل
  replaced | به_جاش جاش به_جایش چک_دیگه چک_دیگری عوضش_کردم_با پسش_گرفتم پس_گرفتم | replaced another_cheque in_its_place instead_of_it | بداله بدل_الشيك
  borrowed | قرض_گرفت~ دستی_گرفت~ وام_گرفت~ | borrowed i_borrowed | استلفت استلفنا اقترضت
  onlyOnce | فقط_این_ماه فقط_همین_ماه فقط_اسفند فقط_عید فقط_برای_یه_ماه موقت موقتی یه_ماه_فقط فقط_در همین_یه_ماه | only_this_month just_this_month temporary only_in one_month_only just_for | هذا_الشهر_فقط مؤقت مؤقتة بس_هالشهر
  tells | خبر_داد~ خبرم_کن~ =میگه =میگی =میگید هشدار_داد~ باخبرم بهم_میگه | tells_me tell_me warns warn let_me_know notify | يخبرني ينبهني تخبرني
  nextMonth | ماه_بعد میره_ماه_بعد منتقل_میشه ماه_دیگه_اضافه | next_month carry_over carries_over roll_over rolls_over | الشهر_الجاي الشهر_القادم يترحل
  left | مونده باقی اضافه_بیاد | left leftover remaining unused | الباقي باقي
  otherApp | اپ_دیگه برنامه_دیگه برنامه_ی_دیگه یه_اپ_دیگه از_اکسل_بیار~ از_اکسل_وارد دفترمو_وارد ایمپورت دیتای_قبلی دیتاش اطلاعات_قبلی_مو | another_app other_app different_app import from_excel from_a_spreadsheet my_old_app | تطبيق_ثاني تطبيق_آخر استيراد من_إكسل
  dollars | دلار یورو درهم لیر ارز دینار | dollar dollars euro euros dirham lira currency dinar dinars pounds | دولار يورو درهم دينار بالدينار بالدولار
  stay | همون_دلار تومنش_نکنه به_تومن_نشه تبدیل_نشه همون_بمونه دلاری | stay_in keep_in without_converting not_converted foreign_currency | يبقى_بالدولار بدون_تحويل
  differsFromShop | طلافروش طلافروشی صراف صرافی بازار_نمیخونه با_قیمت_بازار با_بازار_فرق | jeweller goldsmith exchange_shop shop_price | الصايغ الصائغ الصراف
  refreshed | تازه_میشه آپدیت_میشه به_روز_میشه بهروز_میشه لحظه_ای هر_چند_وقت_یهبار_تازه چند_وقت_یکبار_تازه | refreshed updated refresh how_old up_to_date | يتحدث تتحدث يتجدد
  payForMe | تو_پرداخت_کن پرداخت_میکنی پرداختش_میکنی خودت_پرداخت کارت_به_کارت_کن شارژ_بخر قبضو_پرداخت_کن میتونی_پرداخت میتونی_کارت_به_کارت از_اینجا_پرداخت اینجا_میشه_پرداخت از_همینجا_پرداخت میشه_قبض_پرداخت برام_بخری برام_میخری همینجا_پرداخت از_همین_جا_پرداخت بری_بانک | pay_it_for_me pay_for_me pay_the_bill_for pay_bills_here can_you_pay pay_from_here send_money_from transfer_money_for_me buy_me | تدفع_عني ادفع_عني أدفع_من_هنا تدفعلي تشتري_لي
  remembers | یادت_میمونه یادت_هست_چی یادت_میاد یادت_نمیمونه | you_remember do_you_remember your_memory remember_what_i | تتذكر_كلامي ذاكرتك
  conversation | گفتگو گفتگوها چت چتا مکالمه پیامای_قبلی حرفای_قبلی | conversation chat chats messages_here history_here | محادثة المحادثة الدردشة
  hangs | هنگ هنگه گیر_میکنه کنده کند_شده باز_نمیشه بالا_نمیاد میپره_بیرون کرش ارور خطا_میده لود_نمیشه صفحه_سفید صفحه_سفیده صفحش_سفیده سیاه_میشه وا_نمیشه باز_نمیکنه کار_نمیکنه | crashes crash freezes frozen slow_app wont_open doesnt_open error_message keeps_crashing not_loading white_screen blank_screen black_screen not_working | يعلق معلق بطيء ما_يفتح يهنج خطأ_في_التطبيق شاشة_بيضاء لا_يعمل ما_يشتغل
  startAnew | از_اول_شروع از_نو از_صفر همه_رو_پاک همه_چیو_پاک ریست صفرش_کن~ | start_over start_again from_scratch reset delete_everything wipe_everything | من_الصفر من_جديد أمسح_كل_شيء
  begin | از_کجا_شروع شروع_کنم شروعش تازه_نصب تازه_کارم اولین_بارمه بار_اولمه | get_started where_do_i_start how_do_i_start just_installed new_here first_time | من_وين_أبدأ كيف_أبدأ أول_مرة
  inviting | دوستامو_دعوت دوستمو_دعوت دعوت_دوست دعوت_کن~ معرفی_کن~ کد_معرف کد_دعوت | invite_a_friend invite_friends refer referral invite_code | أدعو دعوة رمز_الدعوة
  profile | پروفایل اسمم_رو اسممو نام_کاربری | profile my_name | ملفي الملف_الشخصي اسمي
  profilePhoto | عکس_پروفایل عکسمو آواتار عکسم_رو عکسمو_عوض | profile_picture profile_photo avatar | صورة_الملف صورتي
  overdue | معوق معوقه عقب_افتاده عقبافتاده دیرکرد | overdue late arrears | متأخر متأخرة
  dueDate | سررسید موعد | due_date maturity | استحقاق الاستحقاق
  repeats | تکرارشونده تکراری تکرار_شونده | recurring | متكررة متكرر
  dong | دنگ دونگ دنگی | dong | دونغ
  tripShared | هر_بار_یکی هر_دفعه_یکی هرکی_یه_چیزی هر_کی_یه_چی چند_نفره گروهی کی_به_کی_بدهکار چه_کسی_به_چه_کسی کی_به_کی همسفرا با_دوستام_سفر | who_owes_whom who_owes_who shared_trip group_trip split_the_trip among_friends flatmates | مين_عليه_لمين رحلة_مشتركة بين_الأصدقاء
  netWorth | خالص_دارایی خالص_ثروت ثروت_خالص | net_worth | صافي_الثروة
  need | ضروری دلخواه ضروریه | need_or_want needs_and_wants | ضروري كمالي
  chart | نمودار دایره چارت رنگی رنگیه دونات | chart pie graph circle coloured | مخطط دائرة رسم_بياني
  howRead | چیو_نشون چی_نشون چیو_نشان چی_نشان | read_it show_me tells_me | ماذا_يعرض
  whichCategory | کدوم_دسته کدام_دسته زیر_چی زیر_کدوم جزو_چی جزو_کدوم چه_دسته_ای چه_دسته‌ای تو_چه_دسته | which_category what_category under_what file_under filed_under | أي_فئة بأي_فئة تحت_أي
  off | خاموشش_کن~ خاموش_کن~ غیرفعال برش_دار~ برداشته_بشه نخواد هی_رمز هر_دفعه_رمز هر_بار_رمز دیرتر_قفل دیر_قفل خاموش خاموشش | turn_off switch_off disable less_often every_time_i_open off | أوقف تعطيل أطفئ كل_مرة_يطلب
  stillOpen | هنوز_قرمز هنوز_قرمزه قرمزه هنوز_نوشته هنوز_میگه هنوز_نشون هنوز_تو_لیست هنوز_هست نوشته_دیر نوشته_عقب | still_red still_shows still_says still_there still_in_the_list still_overdue | بعده_أحمر بعده_مكتوب لسا_مكتوب لسه_ظاهر
  bell | زنگوله علامت_زنگ قرمز_بالای نقطه_قرمز عدد_قرمز | bell red_dot red_number badge | الجرس نقطة_حمراء
  monthStart | از_اول_برج اول_ماه_حساب از_روز_حقوق از_همون_روز_شروع ماهم_از شروع_ماه ماه_مالی از_حقوق_تا_حقوق ماه_از_کی | month_start start_the_month month_begins month_starts from_payday payday_to_payday | بداية_الشهر يبدأ_الشهر من_الراتب_للراتب
  notInTotal | تو_جمع_نیاد تو_جمع_کل تو_جمع_نیاره تو_موجودی_کل جدا_از_جمع حساب_نکنه_تو_جمع | out_of_the_total not_in_the_total leave_it_out_of exclude_from_total | من_المجموع ما_ينحسب_بالمجموع
  zeros | سه_تا_صفر صفر_کم صفراش صفر_اضافه هزار_تومنیه صفرا | zeros three_zeros a_zero | ثلاثة_أصفار صفر_زايد الأصفار
  answersIn | تجاوب | answer_in reply_in speak_to_me_in answering_in | تجاوبني تجاوب ترد_علي جاوبني
  sold | فروختم فروختیم فروختن~ فروخت~ | sold sell selling | بعت بعنا أبيع
  setAside | بذارم_کنار بذاریم_کنار کنار_بذارم کنار_بذاریم جمع_کن~ پسانداز_کن~ پس_انداز_کن~ | put_aside set_aside save_up | أجمع أوفر_كل_شهر
  byDistance | کیلومتر کیلومتری کیلومترش | mileage kilometres km | كيلومتر
  oneByOne | یکی_یکی_بزنم جمعشو_بزنم جمعشو_ثبت آخر_شب_جمع یهجا_بزنم یا_شب_جمعشو | one_by_one_or daily_total total_for_the_day | واحدة_واحدة_ولا مجموع_اليوم
  notWanted | نمیخوام نمیخوامش لازم_ندارم لازمش_ندارم بسه مزاحممه | dont_want dont_need stop_sending stop_telling | ما_أريد ما_أبي وقف
  dailyPrompt | خرجاتو_بنویس خرجاتو_ثبت بنویس_خرجاتو هر_روز_پیام هر_شب_پیام |  | 
  humanWanted | با_یه_آدم با_آدم با_یک_آدم با_انسان با_یه_نفر_حرف آدم_جواب_بده | talk_to_a_person talk_to_a_human speak_to_a_person speak_to_a_human | أكلم_إنسان أحكي_مع_شخص
  chequeLost | چک_رو_گم چکمو_گم چکم_گم چکو_گم چک_گم دسته_چکم_گم | lost_the_cheque lost_a_cheque cheque_is_lost | ضاع_الشيك ضيعت_الشيك
  interest | بهره سود_وام کارمزد | interest | فائدة الفائدة
  reduced | کم_شه کم_بشه کمش_کن~ از_بدهیم از_قرضم از_طلبم | come_off taken_off reduce_it | ينقص ينخصم
  sendWord | پیام_میدی پیام_بده_بهش بهش_بگو بهش_پیام زنگ_میزنی بهش_زنگ یادش_بنداز~ یادش_انداخت~ بهش_یادآوری | text_him text_her remind_him remind_her tell_him tell_her message_him | ذكره ذكرها ترسل_له كلمه
  among | بین_خودمون بین_دوستا بین_همه بین_بچهها بین_ما بین_چند_نفر | among_us between_us among_friends between_friends | بيننا بين_الأصدقاء
  send | بفرستم بفرستمش ارسال بدم_به بفرستیم ایمیل | send email share_it | أرسل إرسال
  loginCode | کد_تایید کد_تأیید کد_ورود پیامک_ورود کد_برام کد_نمیاد کد_نیومد رمز_یکبار | login_code verification_code code_doesnt code_hasnt the_code | رمز_التحقق كود_الدخول الكود
  otherPhone | گوشی_قبلی گوشی_قبلیم گوشی_قدیمیم گوشی_قدیمی رو_گوشی_دیگه | old_phone previous_phone another_device | جوالي_القديم هاتفي_القديم
  leaves | خارج_بش~ خارج_شد~ بیام_بیرون خروج | sign_out log_out logged_in | أخرج خروج
  notHere | خرجام_نیست خرجهام_نیست الان_نیست دیگه_نیست هیچی_نیست نیستن خرجام_نمیبینم خرجهام_نمیبینم تراکنشام_نمیبینم اطلاعاتم_نمیبینم هیچی_نمیبینم کجان_نمیبینم کو_نمیبینم کجاست_نمیبینم اطلاعاتم_پرید~ همه_چی_پرید~ خرجام_پرید~ اطلاعاتم_نیست | is_empty all_gone nothing_there everything_is_gone my_data_is_gone records_are_gone | فاضي كل_شيء_راح اختفت_بياناتي راحت_بياناتي
  misfiled | خرج_رو_زده خرجو_زده رو_زده_تو رفته_تو_دسته چرا_زده چرا_گذاشته زده_تو | filed_under put_it_under why_is_it_under | حطه_تحت ليش_حط
  iSaid | گفتم گفته_بودم نوشتم | i_said i_wrote i_typed i_told_you | قلت كتبت
  itWrote | =زده =زدی =نوشته =نوشتی ثبت_=کرده ثبت_=کردی حساب_=کرده | it_put it_wrote it_says you_put you_wrote it_recorded | كتبت_انت سجل_هو
  access | دسترسی | access | وصول
  today | امروز_چندمه امروز_چندم امروز_چه_روزیه امروز_چند_شنبه امروز_چه_روزی | what_day_is_it what_date_is_it todays_date what_is_the_date whats_the_date | ما_تاريخ_اليوم تاريخ_اليوم
  tomorrow | فردا_چندمه فردا_چندم فردا_چه_روزیه فردا_چند_شنبه فردا_چه_روزی | what_day_is_tomorrow what_date_is_tomorrow | ما_تاريخ_غد
  moreIncome | =درآمد_بیشتر | more_income | دخل_أكثر
  richer | پول_دربیار~ پول_در_بیار~ درآمدم_رو_زیاد درآمدمو_زیاد پولدارتر پولدار_ش~ | get_rich make_more_money earn_more make_money | أصير_غني أكسب_أكثر
  goes | =میره =بره جا_میگیر~ حساب_میشه =بذارم =بزنم =بذارمش =بزنمش | go goes belong belongs | يروح تروح أحطه
  range | ماه_آخر ماه_اخیر فقط_این_ماه فق_این_ماه بازه از_کی_تا_کی یه_ماه_خاص | last_three_months date_range only_this_month certain_months | آخر_ثلاثة_أشهر فترة
  tellHere | همینجا_بگم همین_جا_بگم به_تو_بگم بهت_بگم به_خودت_بگم اینجا_بگم | just_tell_you tell_you_here say_it_here | أقول_لك_هنا أخبرك_هنا
  savedYet | ثبتش_کردی ذخیره‌اش_کردی ذخیرش_کردی گفتم_نوشتی گفتم_ثبت گفتم_ذخیره گفتمو_نوشتی گفتمو_ثبت گفتمو_ذخیره اینو_ثبت_کردی اینو_نوشتی اینو_ذخیره گفتم_رو_ثبت گفتم_رو_نوشتی | did_you_save did_you_record is_it_saved was_it_saved did_it_save | هل_سجلته هل_سجلتها سجلته_لو سجلتها_لو حفظتها انحفظ
  press | باید_دکمه دکمه_ای دکمه‌ای دکمه_بزن~ باید_تایید باید_چیزی_بزن~ باید_چیزی_رو_تایید باید_جایی_بزن~ تایید_لازمه | have_to_press need_to_press do_i_press have_to_tap need_to_tap have_to_confirm need_to_confirm press_something press_anything tap_something | لازم_أضغط أضغط_شي أضغط_زر لازم_أؤكد
  whoDid | چه_کسی چه_کسانی کدوممون کدام_یک کدوم_یکی کی_چی اسم_کسی کسی_که کی_اینو کی_اینا ثبت_کردم_یا وارد_کردم_یا نوشتم_یا | who_entered who_recorded who_added who_wrote which_of_us | من_سجل مين_سجل من_كتب مين_كتب
  entered | ثبت_کرد~ وارد_کرد~ نوشته نوشت~ | entered recorded added wrote | سجل كتب
  thatAlert | هشدار_قیمت هشدار_دلار هشدار_طلا هشدار_سکه یه_هشدار یک_هشدار هشداری_که هشدار_قبلی هشدارو هشدارمو هشدارم | price_alert alert_i_set an_alert the_alert my_alert | تنبيه_السعر تنبيه_الدولار تنبيه_الذهب تنبيه_سعر
  !language | ثبت_کردی ثبتش_کردی خرج_کردی ذخیره_کردی حساب_کردی کار_کردی درست_کردی فکر_کردی اضافه_کردی پاک_کردی کمکم_کردی کمک_کردی لطف_کردی |  | 
`;
