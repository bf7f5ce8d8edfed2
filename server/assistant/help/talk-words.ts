// What people say beside their money: greetings, feelings, and matters of which the books know nothing.

export const talkMatters = `
  hello | سلام سلامم درود علیک سلام_علیکم وقت_بخیر صبح_بخیر شب_بخیر عصر_بخیر ظهر_بخیر روز_بخیر خسته_نباشی خسته_نباشید | hello hi hey good_morning good_evening good_afternoon hiya | سلام مرحبا أهلا هلا السلام_عليكم صباح_الخير مساء_الخير هلو
  howAreYou | خوبی خوبین چطوری چه_خبر چخبر حالت_چطوره حالت_خوبه احوالت | how_are_you whats_up hows_it_going | كيف_حالك كيفك شلونك شخبارك شو_أخبارك
  thanks | مرسی ممنون ممنونم متشکرم متشکر سپاس دستت_درد_نکنه دستتون_درد_نکنه دست_شما_درد_نکنه دمت_گرم دمتون_گرم قربونت خیر_ببینی پیر_شی خدا_خیرت_بده کارم_راه_افتاد~ لطف_کردی تشکر | thanks thank_you thx cheers ta much_appreciated appreciate_it | شكرا شكرًا مشكور يسلمو تسلم يعطيك_العافية الله_يعطيك_العافية ممنون جزاك_الله
  praise | عالی عالیه آفرین ایول باریکلا احسنت خوب_بود کارت_درسته باهوشی گل_کاشتی خیلی_خوبی بهترینی دوستت_دارم عاشقتم | great_job well_done good_job brilliant awesome you_are_great youre_great love_you | ممتاز رائع أحسنت برافو عظيم أحبك
  bye | خداحافظ خدافظ بای فعلا_خداحافظ شبت_بخیر بدرود میبینمت | bye goodbye see_you good_night | مع_السلامة باي إلى_اللقاء تصبح_على_خير
  sorry | ببخشید شرمنده معذرت عذر_میخوام اشتباه_از_من_بود | sorry apologies my_bad | آسف عذرا سامحني
  you | تو تویی شما اسمت اسمتو خودت | you your yourself | أنت انت اسمك إنت
  robot | رباتی ربات روبات روباتی آدمی انسانی هوش_مصنوعی ماشینی کی_هستی کی_هستین آدم_واقعی زنده‌ای زندهای | robot bot human person ai machine who_are_you real | روبوت إنسان بشر ذكاء_اصطناعي مين_أنت من_أنت
  callMe | اسمت اسمتو اسمتون اسم_تو صدات_کنم | your_name called call_you | اسمك شسمك
  use | به_درد_میخوری به_درد_چی_میخوری به_چه_درد_میخوری به_چه_دردی_میخوری چیکار_بلدی چی_بلدی چکار_بلدی چیکار_میکنی چه_کار_میکنی چه_کارایی_بلدی چه_کارهایی چیکار_میتونی چیا_بلدی چی_میدونی کمکم_میکنی چه_کمکی کارت_چیه | what_can_you_do what_do_you_do can_you_help how_can_you_help what_are_you_for what_are_you_good_for what_do_you_know good_for use_of_you | ماذا_تستطيع شو_بتعرف ايش_تقدر_تسوي شنو_تكدر تساعدني بماذا_تفيد ما_فائدتك ماذا_تفعل
  useless | خنگ خنگی احمق نفهم نمیفهمی نفهمیدی حالیت_نیست بدردنخور به_درد_نخور به_درد_نمیخوری مزخرف چرت چرند مسخره اعصابم اعصابمو اعصابمو_خورد کفرم دیوونم حواست_کجاست حواست_نیست گیج_میزنی چرت_و_پرت داغون افتضاح | stupid useless idiot dumb rubbish hopeless annoying nonsense frustrating terrible awful crap you_dont_understand dont_get_it | غبي فاشل سخيف مزعج ما_تفهم ما_بتفهم زفت عديم_الفائدة
  tired | خسته_شدم خستم خسته_ام بریدم نمیکشم دیگه_نمیکشم کلافم کلافه_شدم دلم_گرفته دلم_گرفت حالم_بده حالم_خوب_نیست افسرده ناراحتم گریم_گرفت استرس_دارم نگرانم تموم_میشه_میره برکت_نداره بیچاره_شدیم بدبخت_شدیم | tired_of fed_up exhausted depressed worried stressed sick_of feel_sad feeling_down miserable cant_cope overwhelmed | تعبت تعبان زهقت مكتئب قلقان مضغوط حزين طفشت
  weather | هوا هوای هواشناسی بارون بارونی بارون_میاد برف آفتابی چترم | weather forecast raining rain sunny snowing umbrella | الطقس الجو مطر تمطر
  football | فوتبال پرسپولیس استقلال بازی_چند چندچند چند_چند تیم_ملی گل_زد بارسا بارسلونا جام_جهانی لیگ دربی | football match score who_won league cup derby | كرة مباراة المباراة النتيجة فاز
  cooking | بپزم بپزیم بپزه آشپزی دستورش طرز_تهیه دستور_پخت غذا_چی شام_چی ناهار_چی قورمه_سبزی خورشت | cook recipe cooking bake what_to_eat dinner_idea ingredients | أطبخ اطبخ طبخة وصفة
  joke | جوک لطیفه بخندیم بخندون شعر داستان قصه آواز ترانه آهنگ سرگرمم حوصلم_سر_رفت~ فال | joke funny poem story song sing riddle bored entertain | نكتة أغنية شعر قصة ملل ضحكني
  news | اخبار انتخابات جنگ سیاست رئیس‌جمهور رئیسجمهور پایتخت ترافیک اتوبان مسیر فیلم سریال | news election politics war president capital traffic movie film | الأخبار أخبار انتخابات حرب سياسة عاصمة زحمة فيلم
  homework | مشق تکلیف ریاضی ترجمه_کن انگلیسیش_چی معنی_کلمه انشا دیکته سوال_امتحان | homework maths translate essay exam_question spell | واجب ترجم ترجمة رياضيات
  health | سرم_درد_میکنه دلم_درد تب_داره تبش سردرد مریضم سرما_خوردم چه_قرصی دکتر_خوب | headache fever ill sick_child symptoms medicine_should good_doctor | صداع حرارة مريض أعراض
`;
