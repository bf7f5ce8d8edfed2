// What people buy, own and owe, and who belongs to them, in the words of three languages: those of one row mean one thing, as
// names of a household are compared. "_" joins what is said in several words.
import { normalizePersianText } from '#core/model/search-text.ts';

const rows = `
  آنلاین اینترنتی online
  رفتوآمد ذهاب ایاب_و_ذهاب ایاب_ذهاب commuting
  خوراک خورد_و_خوراک food groceries grocery غذا طعام أكل وجبة meal meals
  ویرایش ویراستاری تحرير editing تنقيح
  رستوران غذاخوری eat_out ate_out eaten_out restaurant restaurants takeaway مطعم مطاعم رستورانها رستورانا رستران ريستوران takeaways takeout takeouts eatery
  کافه cafe café cafés كافيه كافيهات قهاوي مقاهي كوفي cafes coffee_shop مقهى کافیشاپ قهوات كوفي_شوب
  قهوه coffee ghahve گهوة coffees qahve
  تاکسی آژانس taxi taxis cab uber تكسي تكاسي سيارة_أجرة سيارات_الأجرة أجرة اوبر سيارةأجرة سيارةالأجرة سياراتأجرة سياراتالأجرة cabs
  سوپرمارکت supermarket corner_shop سوپر بقالی سوپری سوبرماركت بقالية سوبر_ماركت دكان أسواق سوبر supermarkets سوبرمركت سوپرمركت سبرماركت
  نان noon نون نانوا نونوا bread خبز نونوایی نانوایی صمون فرن مخبز خباز
  بنزین fuel petrol وقود diesel بانزين gasoline gas_for_the_car
  انعام tip tips بخشيش إكرامية اکرامیه
  مشتری زبون زبونة عميل customer client clients
  اجاره rent أجرة_الشقة أجرة_البيت آجار إيجار إجار كراء كروة كروه
  پوشاک lebas لباس clothes clothing ملابس هدوم تياب لبس ثياب ملابسنا أواعي
  سفر travel trip مسافرت رحلة سفرة holiday trips رحلات سفرات أسفار سفريات holidays travels travelling journey journeys vacation
  برق electricity كهرباء كهربا electric
  آب water ماء ماي مي مياه ميه موية
  گاز gas غاز heating تدفئة التدفئة
  اینترنت internet انترنت نت wifi broadband اشتراك_النت اشتراك_الانترنت internet_subscription
  یارانه سوبسید subsidy subsidies دعم الدعم إعانة
  موبایل تلفن_همراه گوشی_همراه mobile_phone mobile phone گوشی تلفن جوال هاتف تلفون تليفون موبيل موبايلات هاتف_المحمول هاتف_النقال
  دارو medicine meds دواء أدوية دوا دوه medicines medication
  داروخانه pharmacy صيدلية drugstore chemists chemist pharmacist
  پزشک ویزیت دکتر doctor طبيب دكتور دكتورة طبيبة أطباء عيادة pediatrician متخصص physician دكاترة doctors paediatrician أخصائي specialist
  خانه خونه home house household منزل بيت دار خونم خونمون خونشون خونتون بيتنا
  اسنپ snapp سناب snap سناپ اسنب سنب
  خودرو ماشین car سيارة سيارات ماشینم
  طلا gold ذهب دهب
  نقره silver فضة
  دلار dollar dollars دولار bucks usd
  یورو euro euros
  سکه coin coins سكتين ليرات ليرة مسكوكة سكتي مسكوكات gold_coin gold_coins
  بیتکوین bitcoin btc
  ناهار lunch غداء نهار غدا غده تغدينا تغديت عالغدا عالغده عالغداء lunches
  شام dinner عشاء عشا عشه تعشينا تعشيت عالعشا عالعشه عالعشاء dinners supper
  صبحانه صبحونه فطور ريوگ breakfast ريوك
  قبض ghabz bill فاتورة فواتير invoice ghabze bills utilities utility_bills
  بیمه insurance تأمين
  مدرسه school دبستان روضة دبیرستان schools nursery مدارس مدرسية مدرسي
  کلاس class classes lesson lessons course دورة دروس صف درس دورات كورس كورسات courses
  کار_آزاد شغل_حر عمل_حر أعمال_حرة فريلانس freelance_work freelance_jobs
  قصابی قصاب لحام
  گوشت meat لحم لحمة lamb لحوم beef
  مرغ chicken دجاج دجاجة دياي جاج
  میوه fruit فواكه فاكهه fruits
  سبزی ترهبار vegetables خضار خضروات خضرة خضرا خضراوات veg veggies
  هدیه کادو gift gifts present presents هدايا هدية هداية
  تعمیر fix fixed تعمیرکار تعمیرات repair repairs صيانة تصليح تصليحات ترميم إصلاح مصلح إصلاحات صلحنا تصليحها أصلحنا in_the_shop in_the_garage at_the_mechanic at_the_garage
  شارژ charge شحن
  سینما cinema movie movies
  تفریح fun entertainment ترفيه leisure طلعة طلعات outing outings
  متروی مترو metro tube subway
  اتوبوس bus باص حافلة
  آرایشگاه سلمونی barber haircut hairdresser salon حلاق كوافير صالون حلاقة كوافيره hairdressers barbers haircuts
  لپتاپ laptop لابتوب حاسوب كمبيوتر لپتاب
  شیر milk حليب
  یخچال fridge refrigerator ثلاجة براد براده
  نقدی نقد اسکناس cash نقدا کش كاش فلوس_نقد
  بچه فرزند کودک kids children child أولاد أطفال ولاد الولاد جهال طفل عيال بچهها أولادنا جاهل صغار
  مهمانی میهمانی مهمونی مهمونیا عزيمة عزايم ضيافة میهمونی مهمونیامون ضیافت
  هندوانه هندونه بطيخ رقي watermelon
  اقامت هتل hotel فندق إقامة accommodation
  زمین أرض land أرضنا
  روغن زيت oil دهن
  ماشینلباسشویی ماشین_لباسشویی لباسشویی غسالة washer washing_machine washingmachine washingmachines
  لولهکش سباك plumber سباكة
  پوشک حفاضات حفاظات nappies diapers حفاض nappy diaper بمبرز pampers
  اسباببازی ألعاب لعبة لعب toys toy لعاب
  ساختمان بناية عمارة مبنى building buildings
  زبان لغة language english إنجليزي انكليزي إنجليزية
  مبل أثاث مفروشات sofa furniture كنبات قنفات couch
  یلدا yalda چله
  مقاله مقال article articles
  ترجمه translation translations ترجمات translating translation_work
  کتاب book books كتب
  بستنی بوظة آيسكريم آيس_كريم ice_cream دوندرمة icecream gelato موطة ice_creams
  پیتزا بيتزا pizza pizzas
  چلوکباب كباب kebab kebabs كبابات
  شامپو شامبو shampoo
  کارواش غسيل غسل_السيارة غسيل_السيارة carwash غسلنا غسلت
  آزمایش test تحاليل تحليل فحوصات
  خون blood
  ویتامین فيتامين فيتامينات vitamins vitamin
  ویلا فيلا villa
  شمال north
  ماهی سمك fish سمكة سمچ سمج
  برنج رز تمن أرز rice
  پنیر جبن جبنة cheese panir
  تخممرغ بيض eggs egg
  شهربازی ملاهي funfair مدينة_الألعاب
  سرویس طقم توصيل
  کیف bag purse wallet جزدان حقيبة شنطة جنطة محفظة
  کفش حذاء قندرة shoes trainers أحذية shoe صباط قنادر sneakers
  آجیل مكسرات nuts كرزات
  شیرینی حلويات sweets حلو كعك كيك cake cakes pastries
  تولد birthday ميلاد عيد_ميلاد عيد_الميلاد أعياد_الميلاد حفلة_ميلاد حفلة_عيد_ميلاد
  مادربزرگ مامانبزرگ grandmother grandma جدة بيبي مامانبزرگم جدتي granny
  سپرده وديعة deposit
  سنگک sangak سنكك
  بربری barbari
  رنگ صبغ طلاء
  اصفهان isfahan esfahan
  کیش kish
  صندوق fund funds
  لوازمتحریر قرطاسية stationery
  شهریه fee
  تلویزیون tv تلفزيون telly television تلفاز
  شهریه_مدرسه رسوم_المدرسة قسط_المدرسة school_fees tuition
  کلاس_زبان صف_اللغة دورة_اللغة language_class english_class دروس_اللغة صف_الإنجليزي دورة_الإنجليزي language_classes language_course
  آسانسور مصعد أسانسير lift elevator
  پشتبام سطح
  لاستیک تاير تايرات إطارات
  تعمیر_خودرو تعمیر_ماشین تعمیرگاه تعمیرگاه_ماشین ماشین_تعمیرگاه تصليح_السيارة garage صيانة_السيارة إصلاح_السيارة car_repair car_repairs car_repair_bills
  بیمه_خودرو بیمه_ماشین تأمين_السيارة بيمه_السيارة car_insurance
  تمدید تجديد
  بلیت تذكرة تذاكر ticket tickets
  دندونپزشک طبيب_الأسنان دكتور_الأسنان دكتور_أسنان أسنان أسناني dentist
  آزمایش_خون blood_test blood_tests فحص_دم فحص_الدم تحليل_دم تحليل_الدم
  بیمارستان مستشفى
  کت_و_شلوار بدلة بدلات
  کاپشن جاكيت jacket coat سترة
  پرتقال برتقال
  خرما تمر
  ماست لبن yoghurt yogurt mast روبة
  چای شاي tea
  دوچرخه دراجة بايسكل
  شیر_آب حنفية
  حموم حمام
  خوراک_بیرون غذای_بیرون أكل_برة أكل_من_برا eating_out أكل_برا_البيت أكل_برة_البيت طعام_خارج_المنزل أكل_خارج_البيت طعام_خارج_البيت أكل_برا أكلنا_برا أكلت_برا أكلنا_برة تعشينا_برا تغدينا_برا غذا_بیرون بیرون_غذا أكل_المطاعم أكل_الشارع eatingout eatout dining_out food_orders meals_out eat_out ate_out ordered_in ordered_out ordered_food order_food food_from_outside طلبنا_أكل طلبات_أكل
  ناهار_اداره غدا_الدوام غداء_الدوام غدا_الشغل أكل_الدوام غداء_العمل office_lunch office_lunches lunch_at_the_office lunch_at_work work_lunches
  بازار سوگ سوق
  مواد_شوینده مواد_تنظيف منظفات
  کادوی_تولد هدية_عيد_الميلاد هدية_تولد هدايا_أعياد_الميلاد هدايا_الميلاد هدية_الميلاد كادو_الميلاد
  عروسی عرس زواج عرسنا
  مهمون خطار ضيوف ضيف
  فرش سجادة زولية سجاجيد
  شارژ_موبایل شحن_الموبايل رصيد_موبايل رصيد_الموبايل شحن_موبايل شارژ_الموبايل كارت_شحن رصيد_بالموبايل رصيد_للموبايل رصيد_على_الموبايل شارج_موبايل phone_credit top_up
  ترجمه_مقاله ترجمة_مقال ترجمة_المقالة
  ویرایش_کتاب تحرير_كتاب تنقيح_كتاب book_editing editing_books editing_a_book
  صدقه تبرع
  مامان مادر ننه mum mom mother maman ماما امي والدة
  بابا پدر dad father baba ابوي والد
  بابابزرگ پدربزرگ grandfather جد جدي
  برادر داداش brother اخ
  خواهر آبجی sister اخت
  پسرخاله ابن_خالتي ابن_خالي
  دخترخاله بنت_خالتي بت_خالتي
  پسرعمو ابن_عمي ولد_عمي cousin
  دخترعمو بنت_عمي
  خاله خالة aunt
  دوست رفیق friend صديق صاحب رفيق
  همسایه neighbour neighbor جار جيران جارنا جاري جيراننا
  خانم زن همسر wife زوجة مرة
  شوهر husband زوج رجل
  مالیات ضريبة ضرائب
  صاحبخونه صاحبخانه landlord صاحب_البيت صاحب_الملك landlady
  پاسارگاد باسارگاد باسارغاد باسارکاد pasargad باسارجاد
  دستبند سوار سوارة أساور
  گوشواره تراچي حلق أقراط
  زنجیر سلسلة سنسال
  شلوار بنطلون بنطرون بناطيل
  بلوز بلوزة
  لباس_مجلسی فستان نفنوف
  مانتو عباية
  جوراب جوارب جواريب
  دمپایی نعال شحاطة
  روسری شال ربطة scarf حجاب
  لباس_بچه ملابس_الجهال ملابس_الأطفال ملابس_للأطفال ملابس_للجهال ملابس_للأولاد
  عینک نظارات نظارة مناظر
  لوازم_آرایش مكياج ماكياج
  خمیردندان معجون_أسنان
  دستمال_کاغذی كلينكس مناديل محارم
  چیپس جبس شيبس
  آبمیوه عصير عصائر
  نوشابه بيبسي ببسي مشروبات مشروب_غازي غازية
  لیمو ليمون
  انار رمان
  انگور عنب
  نارنگی يوسفي لالنگي
  گوجه طماطة بندورة طماطم
  پیاز بصل
  سیبزمینی بتيتة بطاطا بطاطس
  بادمجون باذنجان بيتنجان
  لوبیا فاصوليا
  نمک ملح
  مربا مربى
  خامه قيمر قشطة
  شکلات chocolate چكليت شوكولا شوكولاتة جكليت
  بیسکویت بسكويت بسكت
  گوشت_گوسفند لحم_غنم
  میگو روبيان گمبري
  ساندویچ سندويچ سندويش لفة
  همبرگر برگر برغر
  جوجه_کباب تكة شيش_طاووق
  کلهپاچه پاچة
  شاورما گص
  آش شوربة
  سیگار جگاير سجائر
  قلیون اركيلة شيشة نرگيلة
  کولر مكيف سبلت مبردة سپلت
  پنکه مروحة
  بخاری مدفأة صوبة
  اجاق_گاز طباخ
  جاروبرقی مكنسة مكنسة_كهربائية
  ظرف صحون مواعين أواني
  پتو بطانية
  پرده ستارة بردات ستائر
  تخت سرير چرباية
  صندلی كرسي كراسي
  کمد كنتور دولاب خزانة
  باتری بطارية
  کلید مفتاح
  گاوصندوق قاصه خزنة
  برقکار كهربائي
  مکانیکی مکانیک mechanic ميكانيكي
  پنچری بنچر پنچر
  روغن_ماشین دهن_السيارة زيت_السيارة
  پارکینگ parking موقف كراج پارك
  جریمه غرامة مخالفة
  هواپیما طيارة طائرة
  بلیت_هواپیما تذاكر_الطيران تذكرة_طيارة تذكرة_طائرة
  پیک دليفري توصيلة
  پست بريد
  گل ورد زهور وردة
  کیک_تولد كيكة كيكة_الميلاد كعكة_الميلاد
  مسجد جامع حسينية
  عزا فاتحة عزاء
  زیارت زيارة
  کربلا كربلاء
  نذری نذر
  باشگاه gym نادي جم جيم
  اردو رحلة_مدرسية سفرة_مدرسية
  دانشگاه جامعة كلية
  مهد_کودک حضانة روضة_الأطفال
  دفتر دفاتر notebook
  مداد أقلام قلم
  واکسن لقاح
  چشمپزشک دكتور_عيون طبيب_عيون
  قرص حب حبوب
  شربت_سرفه دواء_السعال دوا_السعال دواء_الكحة
  خانواده عائلة أهل
  دایی خال
  عمه عمة
  برادرزاده ابن_أخوي ابن_أخي
  همکار colleague coworker زميل
  درآمد income دخل earnings
  خرج هزینه expenses مصاريف مصروف spending expense outgoings expenditure
  پسانداز savings saving توفير ادخار مدخرات
  هدف goal goals target
  چک cheque cheques check شيك چك checks
  قسط instalment installment loan قرض سلفة instalments installments
  قرضالحسنه قرض_الحسنه قرض_حسن
  وام تسهیلات loan قرض سلفة loans
  وام_خودرو تسهیلات_خودرو car_loan car_finance قرض_السيارة auto_loan
  مستاجر tenant مستأجر tenants
  قبض_گاز gas_bill gas_bills
  قبض_برق electricity_bill electric_bill power_bill
  قبض_آب water_bill
  سود_سپرده فائدة_الوديعة فوائد_الوديعة فائدة_البنك فوائد_البنك deposit_interest interest bank_interest
  پاداش کارانه bonus مكافأة
  سکه_امامی emami emami_coin emami_coins
  ربعسکه quarter_coin quarter_coins
  همخونه flatmate roommate housemate
  عمو عم uncle
  ملک املاک عقار property properties
  آپارتمان flat apartment شقة
  باغ garden بستان
  شارژ_ساختمان building_charge building_fee service_charge خدمات_العمارة صيانة_العمارة شارژ_العمارة خدمات_البناية رسوم_المبنى مصاريف_العمارة خدمات_المبنى شارج_العمارة شحن_العمارة building_charges
  سرویس_مدرسه school_bus خط_المدرسة باص_المدرسة باص_مدرسة باص_المدرسي حافلة_المدرسة حافلة_المدرسية نقل_المدرسة توصيل_المدرسة باص_هستي خط_هستي school_run
  حقوق salary wage wages paycheck hoghoogh hoghugh راتب رواتب معاش hoghogh salaries
  بازنشستگی pension تقاعد بازنشستگیم
  جهیزیه جهاز
  مبلفروشی محل_الأثاث
`;

/** In one piece, as "لپ تاپ" and "لپ‌تاپ" are. */
export const comparable = (text: string): string => normalizePersianText(text.replaceAll('\u200c', ''));

/** "سيارات الأجرة", "لسيارات الأجرة": without what Arabic writes before a word. */
export const phraseKey = (words: readonly string[]): string =>
  words.map((word) => word.replace(/^ال(?=..)/, '')).join(' ');

const table = rows
  .trim()
  .split('\n')
  .flatMap((row) => {
    const [meant = '', ...others] = row
      .trim()
      .split(' ')
      .map((said) => comparable(said.replaceAll('_', ' ')));
    return [meant, ...others].map((said) => [phraseKey(said.split(' ')), meant.split(' ')] as const);
  });

/** The words that stand for what was said, each as all of its row are compared. */
export const sameThings: ReadonlyMap<string, readonly string[]> = new Map(table);

/** "أكل من برا" is one thing, whatever its words are by themselves. */
export const isThing = (text: string): boolean => sameThings.has(phraseKey(comparable(text).split(' ')));
