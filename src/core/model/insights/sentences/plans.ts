// Of goals, budgets and what is kept for bad times.
import type { Sentences } from './sentences.ts';

/**
 * Holds the texts for budgets that run over, limits that don't fit real spending, the emergency
 * fund and goals that fall behind. The main table pairs a statement with an action and a tradeoff
 * under the same key stem, and the advice to see the recovery plan is one constant used by both
 * budgets and goals. It has no braces, which lets it follow sentences with different parameters.
 * It carries its own `as const` because the one on the table doesn't reach into a referenced
 * array, which would otherwise widen to string[].
 */
const recovery = ['برنامه‌ی برگشت رو ببین', 'See the recovery plan', 'اعرض خطة العودة'] as const;

/**
 * Parameter names aren't uniform: a budget is {title} in off_track but {name} in pace and
 * unrealistic, and a goal is {onvan}. {behindRial} also changes its sense. For a goal of 50
 * million that should stand at 30 by now and holds 22, off_track says 8 million behind; once the
 * deadline has passed, .passed speaks of what is still left, 28 million.
 */
export const planSentences = {
  'ins.budget.off_track': [
    'با این روند، بودجه‌ی «{title}» {overRial} از سقفش ({limitRial}) رد می‌شه.',
    'At this pace, the “{title}” budget will go {overRial} over its limit ({limitRial}).',
    'بهذا المعدل، ستتجاوز ميزانية «{title}» حدّها ({limitRial}) بـ{overRial}.',
  ],
  'ins.budget.off_track.action': recovery,
  'ins.budget.off_track.tradeoff': ['هر راهی یه هزینه‌ی کوچیک داره.', 'Each way costs a little.', 'لكل طريقة ثمن صغير.'],
  'ins.budget.pace': [
    'با روند معمول خودت در این ماه، بودجه‌ی «{name}» حدود {overRial} بیشتر می‌شه.',
    'At your usual pace this month, the “{name}” budget will run about {overRial} over.',
    'بمعدلك المعتاد هذا الشهر، ستزيد ميزانية «{name}» نحو {overRial}.',
  ],
  'ins.budget.pace.over': [
    'بودجه‌ی «{name}» {overRial} رد شده.',
    'The “{name}” budget is over by {overRial}.',
    'تجاوزت ميزانية «{name}» حدّها بـ{overRial}.',
  ],
  'ins.budget.pace.action': [
    'تا آخر ماه روزی حداکثر {dailyLeftRial}',
    'Spend at most {dailyLeftRial} a day for the rest of the month',
    'أنفق {dailyLeftRial} يوميًا على الأكثر حتى آخر الشهر',
  ],
  'ins.budget.pace.tradeoff': [
    'چند روز باید سخت‌تر بگیری.',
    'A few days will need to be tighter.',
    'ستحتاج إلى تقليل إنفاقك بضعة أيام.',
  ],
  'ins.budget.unrealistic.over': [
    '{months} ماهِ پشتِ‌سرِهم بیشتر از سقفِ «{name}» خرج شده. سقف {limitRial} رو به {suggestRial} (میانگینِ خودت) ببرم؟',
    'More than the “{name}” limit was spent {months} months in a row. Move the limit from {limitRial} to {suggestRial} (your own average)?',
    'تجاوز الإنفاق حد «{name}» {months} أشهر متتالية. هل أنقل الحد من {limitRial} إلى {suggestRial} (متوسطك)؟',
  ],
  'ins.budget.unrealistic.under': [
    '{months} ماهِ پشتِ‌سرِهم کمتر از ۳۰٪ِ سقفِ «{name}» خرج شده. سقف {limitRial} رو به {suggestRial} (میانگینِ خودت) ببرم؟',
    'Less than 30% of the “{name}” limit was spent {months} months in a row. Move the limit from {limitRial} to {suggestRial} (your own average)?',
    'أُنفق أقل من 30٪ من حد «{name}» {months} أشهر متتالية. هل أنقل الحد من {limitRial} إلى {suggestRial} (متوسطك)؟',
  ],
  'ins.budget.unrealistic.action': ['سقف رو تغییر بده', 'Change the limit', 'غيّر الحد'],
  'ins.budget.unrealistic.tradeoff': [
    'خودکار عوض نمی‌شه؛ تا خودت تأیید نکنی همون سقفِ قبلی می‌مونه.',
    'Nothing changes automatically; the old limit stays until you confirm.',
    'لا يتغير شيء تلقائيًا؛ يبقى الحد القديم حتى تؤكد.',
  ],
  'ins.emergency.fund': [
    'پول نقدت هزینه‌های ضروری {months} ماه رو پوشش می‌ده؛ هدف {targetMonths} ماهه.',
    'Your cash covers {months} months of essential expenses; the target is {targetMonths} months.',
    'يغطي نقدك المصاريف الضرورية لمدة {months} أشهر؛ والهدف {targetMonths} أشهر.',
  ],
  'ins.emergency.fund.action': [
    'ماهی {monthlyRial} کنار بذار تا یک سال دیگه به هدف برسی',
    'Set aside {monthlyRial} a month to reach your target in a year',
    'ضع {monthlyRial} جانبًا كل شهر لتبلغ هدفك خلال سنة',
  ],
  'ins.emergency.fund.tradeoff': [
    'هدف‌های دیگه‌ت یه کم کندتر پیش می‌رن.',
    'Your other goals will move a little slower.',
    'ستتقدم أهدافك الأخرى أبطأ قليلًا.',
  ],
  'ins.goal.off_track': [
    'هدفِ «{onvan}» {behindRial} از برنامه‌ش عقبه.',
    'The goal “{onvan}” is {behindRial} behind its plan.',
    'هدف «{onvan}» متأخر عن خطته بـ{behindRial}.',
  ],
  'ins.goal.off_track.passed': [
    'موعدِ هدفِ «{onvan}» گذشته و هنوز {behindRial} مونده.',
    'The deadline for “{onvan}” has passed and {behindRial} is still left.',
    'انقضى موعد «{onvan}» وما زال {behindRial} متبقيًا.',
  ],
  'ins.goal.off_track.action': recovery,
  'ins.goal.off_track.tradeoff': [
    'یا دیرتر می‌رسی، یا ماهی بیشتر کنار می‌ذاری.',
    'Either you get there later, or you save more each month.',
    'إما أن تصل لاحقًا، أو تدخر أكثر كل شهر.',
  ],
} as const satisfies Sentences;
