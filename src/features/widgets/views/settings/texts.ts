// What the settings of the widgets explain.
import type { Texts } from '#core/model/language.ts';

/**
 * The arguments of t go by position, here and in the texts below: Persian, English, Arabic. The
 * widget page is named by the same words as in firstScreenText and in the manifest shortcut that a
 * long press offers, so a new name has to be changed in all three places.
 */
export const browserText = (t: Texts) =>
  t(
    'مرورگر به صفحه‌ی اصلیِ گوشی راه ندارد. آنچه اینجا اضافه شود در «صفحه‌ی ویجت‌ها»ی وارنو می‌نشیند؛ بعد از نصبِ وارنو، با نگه داشتنِ انگشت روی آیکنش باز می‌شود.',
    'A browser cannot reach the phone’s home screen. What you add here stands on Varnu’s own widget page; once Varnu is installed, press and hold its icon to open it.',
    'لا يصل المتصفح إلى الشاشة الرئيسية للهاتف. ما تضيفه هنا يظهر في «صفحة الأدوات» في وارنو؛ بعد تثبيت وارنو اضغط مطولًا على أيقونته لفتحها.',
  );

/**
 * Has to stay true to WidgetView: list and hero draw from the public types, report and glance from
 * the figures they were told. A further kind with household figures must be named here too. The
 * two quoted names repeat reportText and glanceText by hand and do not follow when those change.
 */
export const privacyText = (t: Texts) =>
  t(
    'ویجت‌های قیمت فقط قیمت‌های عمومیِ بازار را نشان می‌دهند. «گزارش دسته‌بندی‌ها» و «نگاه اجمالی» عددهای خانه را هم نشان می‌دهند، و هر کس گوشی را در دست دارد آن‌ها را می‌بیند؛ با خروج از حساب خالی می‌شوند.',
    'The price widgets only show public market prices. “Category report” and “Glance” also show figures of your household, to anybody who holds the phone; they are emptied when you log out.',
    'تعرض أدوات الأسعار أسعار السوق العامة فقط. أما «تقرير الفئات» و«نظرة سريعة» فتعرضان أيضًا أرقام بيتك لكل من يمسك الهاتف، وتُفرَّغان عند تسجيل الخروج.',
  );

/**
 * Words alone: nothing here masks an amount, so this sentence has to change together with the code
 * that does.
 */
export const reportNoteText = (t: Texts) =>
  t(
    'هزینه و درآمدِ هر ماه به تفکیکِ دسته، با دکمه‌ی ماه قبل/بعد روی خودِ ویجت. عددها از همین اپ می‌روند؛ اگر «پنهان‌کردن موجودی» روشن باشد، مبلغ‌ها پنهان می‌شوند.',
    'Monthly expense and income by category, with previous/next month buttons on the widget itself. The numbers come from this app; with “hide balances” on, amounts are masked.',
    'المصروفات والدخل الشهري حسب الفئة، مع زرَّي الشهر السابق/التالي على الأداة نفسها. الأرقام تأتي من هذا التطبيق؛ وعند تفعيل «إخفاء الرصيد» تُخفى المبالغ.',
  );

export const glanceNoteText = (t: Texts) =>
  t(
    'هر ویجتِ داشبوردِ خانه را می‌توانید روی صفحه‌ی اصلی گوشی هم داشته باشید. عددها از همین اپ می‌روند؛ اگر «پنهان‌کردن موجودی» روشن باشد، مبلغ‌ها پنهان می‌شوند.',
    'Any widget of your home dashboard can also live on the phone’s home screen. Numbers come from this app; when “hide balance” is on, amounts are masked.',
    'يمكن وضع أي ودجة من لوحة الرئيسية على شاشة الهاتف الرئيسية أيضًا. الأرقام تأتي من هذا التطبيق؛ وعند تفعيل «إخفاء الرصيد» تُخفى المبالغ.',
  );

/**
 * For a layout that offers nothing to pin. A glance that is placed but has no figures gets
 * nothingYetText instead.
 */
export const noCardText = (t: Texts) =>
  t(
    'در چیدمانِ خانه ویجتی نیست که بشود روی صفحه‌ی اصلی گذاشت. اول از «افزودن ویجت» در خانه یکی اضافه کنید.',
    'Your home layout has no widget that can be pinned yet. Add one from “Add widget” on the home screen first.',
    'لا توجد في تخطيط الرئيسية ودجة يمكن تثبيتها بعد. أضف واحدة من «إضافة ودجة» في الرئيسية أولًا.',
  );
