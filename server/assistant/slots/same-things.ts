// What people buy, own and owe, and who belongs to them, in the words of three languages: those of one row mean one thing, as
// names of a household are compared. "_" joins what is said in several words.
import { normalizePersianText } from '#core/model/search-text.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName } from '../words/people.ts';

/**
 * The first entry of a row is the meaning that the others are turned into, so moving another word
 * to the front changes what callers get for the whole row. Entries are parted by exactly one
 * space, since a second one would put an empty entry into the table, and a blank line between rows
 * would do the same. A phrase is its own entry, apart from its words: "car" is in the row of خودرو
 * and "loan" in that of وام, while "car_loan" has a row headed by وام_خودرو. A word may stand in
 * two rows, and then the lower row decides.
 */
const rows = `
  آنلاین اینترنتی online online_shopping أونلاين تسوق_أونلاين
  رفتوآمد رفت_وامد رفت_وآمد ذهاب ایاب_و_ذهاب ایاب_ذهاب commuting commute transport transportation getting_about getting_around مواصلات تنقلات ترانسپورت تردد جابجایی تنقل
  خوراک خورد_و_خوراک food groceries grocery غذا طعام أكل ماكلة وجبة meal meals housekeeping housekeeping_money the_messages kirana provisions foodstuffs grub scran مقاضي مقاضي_البيت تقضية قضية قضيان سودای_خانه بقالة خواربار خواروبار ارزاق مایحتاج مواد_غذایی مواد_خوراکی
  ویرایش ویراستاری تحرير editing تنقيح
  رستوران غذاخوری غذا_از_بیرون eat_out ate_out eaten_out restaurant restaurants takeaway مطعم مطاعم رستورانها رستورانا رستران ريستوران ريسطو ريسطورا ريسطوران رسطوران ريسطورات takeaways takeout takeouts eatery diner diners eateries chippy dhaba أكل_جاهز
  کافه cafe café cafés كافيه كافيهات قهاوي مقاهي كوفي cafes coffee_shop مقهى کافیشاپ قهوات كوفي_شوب coffee_shops coffeehouse tearoom tea_room قهوهخانه
  قهوه coffee ghahve گهوة coffees qahve
  تاکسی آژانس fare fares taxi taxis cab uber تكسي تكاسي سيارة_أجرة سيارات_الأجرة أجرة اوبر سيارةأجرة سيارةالأجرة سياراتأجرة سياراتالأجرة cabs minicab minicabs rideshare طاكسي طاكسيات تاكسيات
  سوپرمارکت supermarket corner_shop سوپر بقالی سوپری سوبرماركت بقالية سوبر_ماركت دكان أسواق سوبر supermarkets سوبرمركت سوپرمركت سبرماركت grocer grocers corner_store convenience_store cornershop kirana_store تموينات حانوت هايبرماركت ميني_ماركت
  نان noon نون نانوا نونوا bread خبز نونوایی نانوایی صمون فرن مخبز خباز bakery bakeries baker bakers عيش_بلدي عيش_فينو رغيف_عيش
  بنزین ليصانص إيسانس tank full_tank fuel petrol وقود diesel بانزين gasoline gas_for_the_car gas_money gas_station petrol_station filling_station محروقات محطة_بنزين بنزينة تیل_موتر تیل ليسانس
  انعام tip tips بخشيش إكرامية اکرامیه gratuity gratuities tipping baksheesh بخشش
  مشتری زبون زبونة عميل customer customers client clients
  مسافر راكب ركاب passenger passengers private_ride private_rides private_hire
  اجاره rent أجرة_الشقة أجرة_البيت آجار إيجار إجار كراء كروة كروه house_rent کرایه_خانه کرایه_خونه کرایهمون كرا إيجار_البيت إيجار_الشقة إيجار_الدار كرا_الدار
  پوشاک lebas لباس clothes clothing ملابس هدوم تياب لبس ثياب ملابسنا أواعي clobber garments garment apparel outfit outfits حوايج لبسة كسوة
  سفر travel trip مسافرت رحلة سفرة holiday trips رحلات سفرات أسفار سفريات holidays travels travelling journey journeys vacation getaway getaways vacations hols سياحة
  برق كهرب electricity كهرباء كهربا electric كهرب كهربه leccy lecky the_electric power ضو تريسيتي hydro
  آب water ماء ماي مي مياه ميه موية
  گاز gas غاز heating تدفئة التدفئة
  اینترنت internet انترنت نت wifi broadband اشتراك_النت اشتراك_الانترنت internet_subscription wi_fi wifi_bill واي_فاي وايفاي انترنيت ويفي
  یارانه سوبسید subsidy subsidies دعم الدعم إعانة
  موبایل تلفن_همراه گوشی_همراه mobile_phone mobile phone گوشی تلفن جوال هاتف تلفون تليفون موبيل موبايلات هاتف_المحمول هاتف_النقال cell cellphone cellphones cell_phone smartphone handset phones محمول تليفونات بورطابل بورتابل مبایل سیمکارت سیم_کارت sim sim_card simcard شريحة خط_موبایل
  دارو medicine meds دواء أدوية دوا دوه medicines medication prescription prescriptions روشتة دوايات
  داروخانه pharmacy صيدلية drugstore chemists chemist pharmacist pharmacies dispensary drug_store أجزخانة فرمسيان دواخانه صيدليات
  پزشک ویزیت دکتر doctor طبيب دكتور دكتورة طبيبة أطباء عيادة pediatrician متخصص physician دكاترة doctors paediatrician أخصائي specialist gp doc physicians داکتر حكيم
  خانه خونه home house household منزل بيت دار خونم خونمون خونشون خونتون بيتنا
  اسنپ snapp سناب snap سناپ اسنب سنب
  خودرو ماشین car سيارة سيارات ماشینم motor cars vehicle vehicles automobile motorcar عربية عربيات عربيتي عربيتنا سيارتي سيارتنا سيارته كرهبة كرهبتي طوموبيل طنوبيل طوموبيلة موتر پژو peugeot بيجو پراید pride سمند پیکان تیبا دنا کوییک ساینا
  طلا gold ذهب دهب
  نقره silver فضة
  دلار دولار دولارات دولاراتنا dollar dollars دولار bucks usd دالر
  یورو euro euros
  سکه coin coins سكتين ليرات ليرة مسكوكة سكتي مسكوكات عملات_ذهبية عملة_ذهبية gold_coin gold_coins جنيه_دهب جنيهات_دهب جنيه_ذهب جنيهات_ذهب
  بیتکوین bitcoin btc
  ناهار lunch غداء نهار غدا غده تغدينا تغديت عالغدا عالغده عالغداء lunches tiffin نان_چاشت
  شام dinner عشاء عشا عشه تعشينا تعشيت عالعشا عالعشه عالعشاء dinners supper نان_شب
  صبحانه صبحونه فطور ريوگ breakfast ريوك brekkie brekky breakfasts فطار ترويقة چای_صبح
  قبض قبوض ghabz bill فاتورة فواتير invoice ghabze bills utilities utility_bills household_bills بل_برق
  بیمه insurance تأمين insurance_premium insurance_premiums
  مدرسه school دبستان روضة دبیرستان schools مدارس مدرسية مدرسي
  کلاس_رانندگی driving_lesson driving_lessons driving_class
  کلاس class classes lesson lessons course دورة دروس صف درس دورات كورس كورسات courses tutoring tutor tutors دروس_خصوصية درس_خصوصي حصص کورس
  کار_آزاد شغل_حر عمل_حر أعمال_حرة فريلانس freelance_work freelance_jobs کار_جانبی کارای_جانبی کارهای_جانبی کار_دوم side_job side_jobs side_work side_gig side_gigs شغل_جانبي شغل_إضافي
  قصابی قصاب لحام butcher butchers butchery جزار جزارة ملحمة
  گوشت meat لحم لحمة lamb لحوم beef mutton mince
  مرغ chicken دجاج دجاجة دياي جاج poultry فراخ فرخة فروج
  میوه میوهجات fruit فواكه فاكهه fruits فواكي
  سبزی ترهبار vegetables خضار خضروات خضرة خضرا خضراوات veg veggies greens ترکاری سبزیجات herbs fresh_herbs
  هدیه کادو gift gifts present presents هدايا هدية هداية prezzie prezzies pressie pressies تحفه
  تعمیر fix fixed تعمیرکار تعمیرات repair repairs صيانة تصليح تصليحات ترميم إصلاح مصلح إصلاحات صلحنا تصليحها أصلحنا in_the_shop in_the_garage at_the_mechanic at_the_garage mending repaired handyman maintenance
  شارژ charge شحن
  سینما cinema movie movies cinemas the_pictures movie_tickets سيما
  تفریح fun entertainment ترفيه leisure طلعة طلعات outing outings night_out nights_out day_out days_out going_out فسحة فسح خروجات خرجات ساعتتیری گردش تفریحات
  متروی مترو metro tube subway underground
  اتوبوس bus باص حافلة buses minibus باصات أتوبيس اوتوبيس طوبيس حافلات ميكروباص
  رنگ_مو hair_dye hair_colour hair_color صبغ_شعر صبغة_شعر
  کوتاهی haircut haircuts hair_cut قص_شعر قصة_شعر
  آرایشگاه آرایشگر hair شعر hairdressing سلمونی barber hairdresser salon حلاق كوافير صالون حلاقة كوافيره hairdressers barbers barbershop hair_salon beauty_salon beauty_parlour beauty_parlor parlour تسريحة تسريحات شغل_الشعر صالون_الشعر سالن_زیبایی سالن_آرایش
  لپتاپ laptop لابتوب حاسوب كمبيوتر لپتاب
  شیر milk حليب
  شیرخشک formula baby_formula baby_milk حليب_أطفال حليب_رضع
  یخچال fridge refrigerator ثلاجة براد براده fridges fridge_freezer تلاجة فريجيدير
  نقدی نقد اسکناس cash نقدا کش كاش فلوس_نقد hard_cash فلوس_كاش
  بچه فرزند کودک نوزاد نینی baby babies kids children child أولاد أطفال ولاد الولاد جهال طفل عيال بچهها أولادنا جاهل صغار weans wean bairn bairns little_ones kiddies youngsters دراري وليدات بزران بزارين عيالنا دوقلو دوقلوها twins توأم بچم بچمون بچهم
  مهمانی میهمانی مهمونی مهمونیا عزيمة عزايم ضيافة میهمونی مهمونیامون ضیافت party parties gathering get_together عزومة عزومات
  هندوانه هندونه بطيخ رقي watermelon
  اقامت هتل hotel فندق إقامة accommodation hotels فنادق أوتيل hostel guesthouse
  زمین أرض أراضي land lands أرضنا
  روغن زيت oil دهن
  ماشینلباسشویی ماشین_لباسشویی لباسشویی غسالة washer washing_machine washingmachine washingmachines
  لولهکش سباك plumber سباكة plumbers plumbing سمكري مواسرجي
  پوشک حفاضات حفاظات nappies diapers حفاض nappy diaper بمبرز pampers بامبرز حفاضة حفاظة
  اسباببازی ألعاب لعبة لعب toys toy لعاب
  ساختمان بناية عمارة مبنى building buildings
  زبان لغة language english إنجليزي انكليزي إنجليزية لغة_عربية
  مبل أثاث موبيليا مفروشات sofa furniture كنبات قنفات couch settee sofas couches كنبة كنب عفش
  یلدا yalda چله
  مقاله مقال article articles
  ترجمه translation translations ترجمات translating translation_work
  کتاب book books كتب
  بستنی بوظة آيسكريم آيس_كريم ice_cream دوندرمة icecream gelato موطة ice_creams ice_lolly ice_lollies جيلاتي شیریخ
  پیتزا بيتزا pizza pizzas
  چلوکباب كباب kebab kebabs كبابات
  کارواش غسيل غسل_السيارة غسيل_السيارة carwash غسلنا غسلت car_wash car_washes
  آزمایش test تحاليل تحليل فحوصات lab_test lab_tests lab_work
  ویتامین فيتامين فيتامينات vitamins vitamin
  ویلا فيلا villa
  شمال north
  ماهی سمك حوت fish سمكة سمچ سمج
  برنج رز تمن أرز rice
  پنیر جبن جبنة cheese panir
  تخممرغ بيض eggs egg
  شهربازی ملاهي funfair مدينة_الألعاب amusement_park theme_park
  سرویس gold_set jewellery_set jewelry_set طقم توصيل
  کیف bag purse wallet جزدان حقيبة شنطة جنطة محفظة handbag handbags شنط حقائب
  کفش حذاء قندرة shoes trainers أحذية shoe صباط قنادر sneakers كوتشي كوتشيات سبادري سبورتات footwear boots جزمة جزم كندرة كنادر سباط صبابيط
  آجیل مكسرات nuts كرزات
  شیرینی حلويات sweets حلو كعك كيك cake cakes pastries dessert desserts حلوى confectionery mithai
  تولد birthday ميلاد عيد_ميلاد عيد_الميلاد أعياد_الميلاد حفلة_ميلاد حفلة_عيد_ميلاد birthdays bday bdays سالگره
  مادربزرگ مامانبزرگ grandmother grandma جدة بيبي مامانبزرگم جدتي granny gran nana مادرکلان تيتا تيتة ستي
  سپرده وديعة deposit
  سنگک sangak سنكك
  رنگ صبغ طلاء paint دهان
  colouring colour color coloring coloured colored
  کربلا كربلاء
  کیش kish
  پاسارگاد باسارگاد باسارغاد باسارکاد pasargad باسارجاد
  صندوق fund funds
  مسکن housing إسكان سكن
  لوازمتحریر قرطاسية stationery
  شهریه college_fee college_fees university_fee university_fees
  تلویزیون tv تلفزيون telly television تلفاز
  کلاس_زبان صف_اللغة دورة_اللغة language_class english_class دروس_اللغة صف_الإنجليزي دورة_الإنجليزي language_classes language_course
  شهریه_مدرسه رسوم_المدرسة قسط_المدرسة school_fees tuition school_fee
  آسانسور مصعد أسانسير lift elevator
  لاستیک تاير تايرات إطارات tyre tyres tire tires كاوتش كوتش كفرات دواليب بنوات
  حاجی حجي haji hajji
  لوازم_خانگی home_appliances appliances أدوات_منزلية أجهزة_منزلية
  کلاچ clutch كلج كلتش دبرياج
  تعمیر_خودرو گاراژ مکانیکی مکانیک میکانیک میکانیکی mechanic ميكانيكي mechanics تعمیر_ماشین تعمیرگاه تعمیرگاه_ماشین ماشین_تعمیرگاه تصليح_السيارة garage صيانة_السيارة إصلاح_السيارة car_repair car_repairs car_repair_bills
  بلیت تذكرة تذاكر ticket tickets
  دندونپزشک دندون دندان teeth tooth سنان سنون ضرس ضرسة ضروس تصليح_السنون تصليح_السنان تصليح_الأسنان طبيب_السنان دكتور_السنان دكتور_سنان طبيب_الأسنان دكتور_الأسنان دكتور_أسنان أسنان أسناني dentist دندانپزشک دندانپزشکی دندونپزشکی دندان_پزشکی دندون_پزشکی dentists dental
  آزمایش_خون blood_test blood_tests فحص_دم فحص_الدم تحليل_دم تحليل_الدم
  سلامت سلامتی درمان درمانی دوادرمان دوا_درمان دوا_و_درمان دوادرمون دوا_درمون دوا_دکتر پزشکی طبابت health healthcare health_care medical صحة علاج طبابة
  آموزش تحصیل تحصیلی تحصیلات education schooling studies study تعليم دراسة
  سایر متفرقه متفرقات misc miscellaneous sundries
  بیمارستان مستشفى شفاخانه hospital hospitals
  کت_و_شلوار بدلة بدلات
  کاپشن جاكيت jacket coat سترة
  خرما تمر
  ماست لبن yoghurt yogurt mast روبة
  چای شاي tea
  دوچرخه دراجة بايسكل
  شیر_آب حنفية
  خوراک_بیرون غذای_بیرون أكل_برة ناكل_برا ناكل_برة ناكل_بره أكلنا_برا أكلنا_برة نتعشى_برا نتعشى_برة أكل_من_برا eating_out أكل_برا_البيت أكل_برة_البيت طعام_خارج_المنزل أكل_خارج_البيت طعام_خارج_البيت أكل_برا أكلنا_برا أكلت_برا أكلنا_برة تعشينا_برا تغدينا_برا غذا_بیرون بیرون_غذا أكل_المطاعم أكل_الشارع فطار_بره فطار_برا غدا_بره غدا_برا عشا_بره عشا_برا eatingout eatout dining_out food_orders meals_out eat_out ate_out ordered_in ordered_out ordered_food order_food food_from_outside طلبنا_أكل طلبات_أكل
  ناهار_اداره غدا_الدوام غداء_الدوام غدا_الشغل أكل_الدوام غداء_العمل office_lunch office_lunches lunch_at_the_office ناهار_سر_کار ناهار_سرکار lunch_at_work lunches_at_work work_lunches
  بازار سوگ سوق
  مواد_شوینده مواد_تنظيف منظفات cleaning_stuff cleaning_products cleaning_supplies detergent washing_powder مسحوق_غسيل
  گذرنامه پاسپورت پاسپورتم passport passports جواز_سفر جواز_السفر باسبور
  عروسی عروس دامادی عرس زواج عرسنا wedding weddings bride brides bridal عروسة عرايس
  مهمون خطار ضيوف ضيف
  فرش سجادة زولية سجاجيد
  شارژ_موبایل شحن_الموبايل رصيد_موبايل رصيد_الموبايل شحن_موبايل شارژ_الموبايل كارت_شحن رصيد_بالموبايل رصيد_للموبايل رصيد_على_الموبايل شارج_موبايل phone_credit top_up phone_top_up mobile_credit mobile_top_up top_ups
  صدقه تبرع charity donation donations zakat زكاة خیرات صدقات تبرعات
  مامان مادر ننه mum mom mother maman ماما امي والدة mam mummy mommy mammy mama والدتي يمه
  بابا پدر dad father baba ابوي والد daddy papa والدي ابويا
  بابابزرگ پدربزرگ grandfather جد جدي grandpa grandad granddad پدرکلان باباکلان جدو
  برادر داداش brother اخ bro brothers أخوي خويا اخويا شقيق بیادر
  خواهر آبجی sister اخت sis sisters أختي شقيقة همشیره
  پسرخاله ابن_خالتي ابن_خالي
  دخترخاله بنت_خالتي بت_خالتي
  پسرعمو ابن_عمي ولد_عمي cousin
  دخترعمو بنت_عمي
  خاله خالة aunt auntie aunty aunts خالتي خالتو
  خارجی foreign أجنبي أجنبية
  دوست دوستان رفیق friend صديق صاحب رفيق mate mates pal pals buddy friends صاحبي رفيقي صديقي صديقتي أصدقاء أصدقائي صديقات صديقاتي أصحاب أصحابي
  همسایه neighbour neighbor جار جيران جارنا جاري جيراننا neighbours neighbors
  خانم زن همسر wife زوجة مرة missus زوجتي مرتي مراتي
  شوهر husband زوج رجل hubby زوجي جوزي
  مالیات ضريبة ضرائب tax taxes council_tax income_tax مالیه
  صاحبخونه صاحبخانه landlord صاحب_البيت صاحب_الملك landlady landlords صاحب_الشقة صاحب_الدار مالك_البيت مالك_الشقة
  دستبند سوار سوارة أساور bracelet bracelets
  گوشواره تراچي حلق أقراط earring earrings حلقان
  زنجیر سلسلة سنسال
  شلوار بنطلون بنطرون بناطيل trousers jeans بنطلونات پتلون
  بلوز بلوزة blouse
  لباس_مجلسی فستان نفنوف
  مانتو عباية
  جوراب جوارب جواريب socks sock
  دمپایی نعال شحاطة slippers شباشب شبشب
  روسری شال ربطة scarf حجاب
  عینک نظارات نظارة مناظر glasses spectacles specs eyeglasses sunglasses نضارة نضارات
  لوازم_آرایش مكياج ماكياج makeup make_up cosmetics
  خمیردندان خمیر_دندان خمیر_دندون خمیردندون معجون_السنان معجون_أسنان toothpaste
  مسواک toothbrush toothbrushes فرشاة_أسنان فرشة_أسنان فرشة_سنان
  دستمال دستمال_کاغذی كلينكس مناديل محارم tissues kleenex
  چیپس جبس شيبس crisps
  آبمیوه عصير عصائر juice juices
  نوشابه بيبسي ببسي مشروبات مشروب_غازي غازية soda fizzy_drinks soft_drink soft_drinks coke cola
  لیمو ليمون lemon lemons
  انار رمان pomegranate pomegranates
  انگور عنب grapes
  نارنگی يوسفي لالنگي
  گوجه طماطة بندورة طماطم tomato tomatoes قوطة بادنجان_رومی
  پیاز بصل onion onions
  سیبزمینی بتيتة بطاطا بطاطس potato potatoes spuds tatties کچالو
  بادمجون باذنجان بيتنجان aubergine aubergines eggplant brinjal
  لوبیا فاصوليا beans
  نمک ملح salt
  مربا مربى jam
  خامه قيمر قشطة cream
  شکلات chocolate چكليت شوكولا شوكولاتة جكليت
  بیسکویت بسكويت بسكت biscuit biscuits cookie cookies
  گوشت_چرخکرده لحم_مفروم لحمة_مفرومة minced_meat mince ground_beef ground_meat
  سرماخوردگی رشح زكام نزلة flu cold_medicine cold_meds
  میگو روبيان گمبري prawn prawns shrimp shrimps جمبري
  ساندویچ سندويچ سندويش لفة sandwich sandwiches سندويشات
  همبرگر برگر برغر burger burgers hamburger
  جوجه_کباب تكة شيش_طاووق
  آش شوربة soup
  سیگار جگاير سجائر cigarette cigarettes ciggies fags smokes سیگرت سگرت دخان
  قلیون اركيلة شيشة نرگيلة hookah shisha
  کولر مكيف سبلت مبردة سپلت air_conditioner air_conditioning aircon air_con تكييف مكيفات
  پنکه مروحة
  بخاری مدفأة صوبة heater heaters دفاية
  اجاق_گاز طباخ stove cooker oven بوتاجاز
  جاروبرقی مكنسة مكنسة_كهربائية vacuum vacuum_cleaner hoover
  ظرف صحون مواعين أواني dishes crockery
  پتو بطانية blanket blankets duvet
  پرده ستارة بردات ستائر curtain curtains
  تخت سرير چرباية bed
  صندلی كرسي كراسي chair chairs
  کمد كنتور دولاب خزانة wardrobe closet cupboard
  باتری بطارية battery batteries
  گاوصندوق قاصه خزنة
  برقکار كهربائي electrician electricians كهربجي برقی
  پنچری بنچر پنچر puncture flat_tyre flat_tire
  پارکینگ parking موقف كراج پارك car_park parking_lot باركينج
  جریمه غرامة مخالفة fines penalty traffic_fine traffic_fines speeding_ticket speeding_fine parking_ticket parking_tickets parking_fine parking_fines مخالفات غرامات
  هواپیما طيارة طائرة plane flight flights airplane aeroplane طيران
  بلیت_هواپیما تذاكر_الطيران تذكرة_طيارة تذكرة_طائرة plane_ticket plane_tickets flight_ticket flight_tickets air_ticket air_tickets airfare
  پیک دليفري توصيلة courier ديليفري delivery deliveries
  پست بريد postage
  گل ورد زهور وردة flowers flower
  کیک_تولد كيكة كيكة_الميلاد كعكة_الميلاد birthday_cake تورتة
  مسجد جامع حسينية mosque
  عزا فاتحة عزاء funeral funerals
  زیارت زيارة pilgrimage
  باشگاه gym نادي جم جيم gym_membership fitness_club
  اردو رحلة_مدرسية سفرة_مدرسية
  دانشگاه جامعة كلية university uni college پوهنتون
  مهد_کودک حضانة روضة_الأطفال daycare day_care childcare creche kindergarten preschool کودکستان nursery nurseries مهدکودک مهد
  دفتر دفاتر notebook notebooks exercise_book exercise_books jotter jotters كشكول كراسات کتابچه
  مداد أقلام قلم pencil pencils pen pens
  واکسن لقاح vaccine vaccines vaccination vaccinations jab jabs تطعيم لقاحات
  چشمپزشک دكتور_عيون طبيب_عيون optician opticians eye_doctor optometrist
  قرص حب حبوب pill pills
  شربت_سرفه دواء_السعال دوا_السعال دواء_الكحة cough_syrup
  خانواده عائلة أهل
  دایی خال
  برادرزاده ابن_أخوي ابن_أخي
  همکار colleague coworker زميل colleagues coworkers workmate workmates
  درآمد income دخل earnings عواید مدخول مداخيل
  خرج هزینه expenses مصاريف مصروف spending expense outgoings expenditure مصارف نفقات expenditures outlay outlays
  پسانداز savings saving توفير ادخار مدخرات nest_egg تحويشة
  هدف goal goals target
  چک cheque cheques check شيك چك checks چيك شيكات چيكات صك صكوك جك
  قسط instalment installment loan قرض سلفة instalments installments emi emis
  قرضالحسنه قرض_الحسنه قرض_حسن qarz_al_hasaneh qarz_al_hasane gharz_al_hasaneh qard_hasan interest_free interest_free_loan
  وام تسهیلات loan قرض سلفة loans
  وام_خودرو تسهیلات_خودرو car_loan car_finance قرض_السيارة auto_loan car_payment car_payments vehicle_loan motor_loan قرض_العربية قسط_السيارة قسط_العربية
  مستاجر tenant مستأجر tenants renter lodger مستأجرين کرایهنشین
  قبض_برق electricity_bill electric_bill power_bill leccy_bill light_bill power_bills electricity_bills فاتورة_النور فاتورة_الضو
  سود_سپرده فائدة_الوديعة فوائد_الوديعة فائدة_البنك فوائد_البنك deposit_interest interest bank_interest bank_profit bank_profits profit_bank profit_from_the_bank أرباح_البنك
  پاداش کارانه bonus مكافأة
  سکه_امامی emami emami_coin emami_coins
  ربع_سکه ربعسکه quarter_coin quarter_coins
  همخونه flatmate roommate housemate
  عمو عم uncle
  ملک املاک عقار property properties real_estate عقارات
  آپارتمان flat apartment شقة apartments flats شقق condo
  باغ garden بستان orchard باغچه gardens
  شارژ_ساختمان شارژ_خانه شارژ_آپارتمان رسم_البناية رسوم_البناية رسم_العمارة building_charge building_fee service_charge خدمات_العمارة صيانة_العمارة شارژ_العمارة خدمات_البناية رسوم_المبنى مصاريف_العمارة خدمات_المبنى شارج_العمارة شحن_العمارة building_charges building_fees service_charges maintenance_fee maintenance_fees maintenance_charge society_maintenance hoa_fee hoa_fees factor_fee factors_fee
  سرویس_مدرسه باص_المدارس باص_مدارس طوبيس_المدرسة أتوبيس_المدرسة أوتوبيس_المدرسة ميكروباص_المدرسة ترانسبور_المدرسة school_bus خط_المدرسة باص_المدرسة باص_مدرسة باص_المدرسي حافلة_المدرسة حافلة_المدرسية نقل_المدرسة توصيل_المدرسة باص_هستي خط_هستي school_run school_van school_transport
  حقوق salary wage wages paycheck hoghoogh hoghugh راتب رواتب معاش hoghogh salaries pay_packet paychecks paycheque pay_cheque pay_check مرتبي مرتبنا مرتب مرتبات معاشات
  بازنشستگی مستمری pension تقاعد بازنشستگیم pensions
  کارمزد bank_fee bank_fees bank_charge bank_charges رسوم_البنك عمولة
  دختر daughter daughters بنتي بنتنا
  پسر son sons ابني ابننا
  توجیبی تو_جیبی pocket_money مصروف_الجيب
  موتورسیکلت motorbike motorbikes motorcycle motorcycles scooter موتوسيكل موتسكل دراجة_نارية
  قطار train trains ترن
  زیورآلات jewellery jewelry مجوهرات مصاغ
  النگو bangle bangles بناجر غوايش غويشة مباريم
  گردنبند necklace necklaces قلادة گلوبند
  انگشتر خاتم خواتم محبس انگشتری
  اشتراک subscription subscriptions اشتراكات
  نظافت cleaning cleaner cleaners تنظيف
  دامپزشک vet vets بيطري دامپزشکی بيطرية
  خشکشویی dry_cleaning dry_cleaner dry_cleaners laundry laundrette launderette مصبغة
  خیاطی tailor tailors خياط خياطة
  وکیل lawyer lawyers solicitor attorney محامي
  ورزش sport sports رياضة
  تعویضروغن تعویض_روغن دهن_بدلت دهن_بدلنا دهن_غيرت دهن_غيرنا دهن_المحرك زيت_المحرك زيت_غيرت زيت_غيرنا زيت_بدلت زيت_بدلنا روغن_ماشین روغن_خودرو روغن_موتور دهن_السيارة زيت_السيارة engine_oil motor_oil oil_change oil_changed change_the_oil changed_the_oil change_oil changed_oil غيرت_زيت غيرنا_زيت تعویض_زيت تعویض_oil روغن_عوض غيار_زيت تغيير_الزيت تبديل_زيت تبديل_دهن
  خرید_ماهانه monthly_shop big_monthly_shop big_shop monthly_shopping
  خریدخانه خرید_خانه خرید_خونه خرید_منزل household_shopping
  خودپرداز atm cash_machine cashpoint صراف_آلي صراف عابربانک
  اینترنت_همراه mobile_data data_package data_plan باقة_نت باقة_انترنت
  ضدآفتاب sunscreen sun_cream suncream واقي_شمس كريم_شمس
  مجله magazine magazines مجلة مجلات
  واژهنامه dictionary قاموس
  تئاتر theatre theater مسرح مسرحية
  لنت brake_pads brakes فحمات بريكات فرامات فرامل فرام فران
  روز_مامان روز_مادر mothers_day mother_s_day عيد_أم
  بیمه_تکمیلی health_insurance medical_insurance supplementary_insurance تأمين_صحي
  شخص_ثالث third_party third_party_insurance
  خانهتکانی spring_cleaning spring_clean
  سوغاتی سوغات souvenirs souvenir تذكارات
  ساحل beach seaside بحر
  لباسگرم لباس_گرم لباس_زمستونی لباس_زمستانی لباسهای_زمستانی winter_clothes warm_clothes ملابس_شتوية
  وسایل وسیله لوازم
  ابزار tools أدوات عدة
`;

/** In one piece, as "لپ تاپ" and "لپ‌تاپ" are. */
export const comparable = (text: string): string =>
  normalizePersianText(text.replace(/(?<=ه)\u200cا?ی(?!\p{L})/gu, '').replaceAll('\u200c', ''));

/** "سيارات الأجرة", "الباص تبع المدرسة": without what Arabic writes before a word, which belongs to "الهام" and "آلمان". */
export const phraseKey = (words: readonly string[]): string =>
  words
    .filter((word, at) => at === 0 || at === words.length - 1 || !/^(?:دیال|م?تاع|بتاعه?|بتوع|تبع)$/.test(word))
    .map((word) => (isGivenName(word) ? word : word.replace(/^ال(?!مان)(?=..)/, '')))
    .join(' ');

/**
 * Flattens the rows into pairs of a key to look up and the words of its meaning, one pair for each
 * entry, the first of the row included, so that a word already in its standard form is found too.
 * The outer trim takes off the line breaks after the opening and before the closing backtick;
 * without it two empty rows would each add a pair with an empty key. The pairs keep the order of
 * the rows, which both maps built from them rely on when a key comes twice. All this runs once,
 * when the module loads.
 */
const table = rows
  .trim()
  .split('\n')
  .flatMap((row) => {
    // The row is cut at spaces first and "_" becomes a space only afterwards, so phrases stay
    // whole. The other way round, شیر_آب would fall apart into شیر as the meaning and آب as one of
    // its words, and water would be taken for milk. The trim drops the indentation, which would
    // otherwise yield empty entries and make the first of them the meaning. Each entry goes
    // through comparable, as the text in isThing does, so both sides are spelled alike. The
    // default for the first entry only satisfies the type checker, as split gives at least one
    // item.
    const [meant = '', ...others] = row
      .trim()
      .split(' ')
      .map((said) => comparable(said.replaceAll('_', ' ')));
    // Only the key goes through phraseKey; the meaning is kept as comparable left it and cut into
    // words. So "power_bill" gives the key "power bill" with قبض and برق as its meaning, and
    // باص_المدرسة is filed without its article, under which "الباص تبع المدرسة" arrives as well.
    // Entries that differ by the article alone, such as دعم and الدعم, fall on one key with one
    // meaning, which does no harm. Whoever looks something up has to build the key with phraseKey
    // too, or phrases with an article will miss. The "as const" keeps each pair a tuple, which the
    // Map constructor needs for its types.
    return [meant, ...others].map((said) => [phraseKey(said.split(' ')), meant.split(' ')] as const);
  });

/**
 * A first map from key to meaning, needed before sameThings because that one looks up the single
 * words of longer meanings here. Where a key comes twice, the Map keeps the later pair: "loan"
 * stands in the row of قسط and again in that of وام further down, so it means وام, while
 * "instalment" stays with قسط. In the same way "mince" leaves گوشت for گوشت_چرخکرده, and "eat_out"
 * leaves رستوران for خوراک_بیرون. Moving a row up or down can therefore change what a shared word
 * means, though no row has been edited.
 */
const heads = new Map(table);
/**
 * Finds the meaning of one word out of a longer meaning, in three tries. The word as it stands
 * comes first, so چای, which has a row of its own, is found before its ending could be cut. Next a
 * final ی is dropped if it follows ا, و or ه, by which پتوی would reach پتو. A word with no row,
 * such as مجلسی, is given back alone in a list, so nothing of the phrase is lost. The result is a
 * list because a row may be headed by several words. The lookup goes one step and does not look up
 * the words it finds.
 */
const headOf = (word: string) => heads.get(word) ?? heads.get(word.replace(/(?<=[اوه])ی$/, '')) ?? [word];

/** The words that stand for what was said, each as all of its row are compared. */
export const sameThings: ReadonlyMap<string, readonly string[]> = new Map(
  table.map(([said, meant]) => [said, meant.length > 1 ? meant.flatMap(headOf) : meant]),
);

/**
 * Takes out words that are spelled like an entry of the rows but are verbs where they stand. Most
 * of the context is in lookarounds, so it stays in the text: "how much did the hotel charge" loses
 * only "charge", while "service charge" is left whole. With أين ذهب the question word goes too.
 * شال is cut only before مني or منا and is a scarf elsewhere; ازمون needs its verb after at most
 * four words between. Letters are tested with \p{L}, as \b in JavaScript knows only Latin letters
 * and would find no edges in Persian or Arabic. The g flag takes out each match.
 */
const done =
  /(?<=(?<!\p{L})(?:they|s?he|you|to|did (?:(?:the|our|my) )?\p{L}+) )charge(?!\p{L})|(?<!\p{L})(?:(?:أين|اين|وين|فين) ذهب\p{L}*|ازمون(?=\s+(?:\S+\s+){0,4}(?:می\u200c?)?(?:گرفت|گیر|کند|کم کرد))|شال(?= من[يا])|عمل(?= (?:كام|كم|قديش|شكد))|(?<=(?:كام|كم|قديش|شكد|شقد|شحال|بشحال) )(?:بق[اى]?ل(?:ه|ي|ها|هم|و)|[إا]?جات?|[إا]جت|طلعت?)(?!\p{L})|(?<=,\s+)مو(?=\s+,))/giu;
/** What somebody does is no thing: "how much did they charge", "شكد بقاله", and "أين ذهب المال" asks for no gold, "ازمون گرفت" for no exam, "٤٠٠ مو ٣٠٠" for no hair. */
export const withoutVerbs = (text: string): string => text.replace(done, '');

/** "أكل من برا" is one thing, whatever its words are by themselves, and so are "oil changes". */
export function isThing(text: string): boolean {
  // The text has to pass through comparable before it is cut, because the keys were made from
  // entries treated the same way; raw text with a half-space or another spelling would miss its
  // row. The whole text is then tried as one name, not searched for names inside it: "oil change"
  // is found, but "cheap oil change" is not, since no row has that phrase. A caller with a longer
  // sentence has to cut out the candidate words itself. The answer is only yes or no; which thing
  // is meant has to be read from sameThings.
  const words = comparable(text).split(' ');
  // Only the last word of a phrase is tried in other forms, as that is where "oil changes" differs
  // from the entry "oil_change"; the words before it have to match as they are. A single word is
  // tried just as it was said: "watermelon" has a row and "watermelons" has not, so the plural
  // alone is no thing here, and plurals that should count by themselves are listed in the rows, as
  // "taxis" and "tickets" are. The "!" holds because this branch is taken with two words or more,
  // so there is a last one.
  const lasts = words.length > 1 ? formsOf(words.at(-1)!) : words;
  // The key is built afresh for each form, since phraseKey treats the ends of a phrase differently
  // from its middle: a word like تبع is dropped between two others but kept when it comes first or
  // last. "الباص تبع المدرسة" thus loses تبع and both articles and meets the key made from
  // باص_المدرسة. Other small words are not dropped, which is why أكل_من_برا is listed beside
  // أكل_برا. For a single word the slice is empty and the key is made of that word alone. One form
  // that hits is enough, and the rest are then not tried.
  return lasts.some((last) => sameThings.has(phraseKey([...words.slice(0, -1), last])));
}
