/*
 * Explains in a collapsible section what the scores of the article writer mean. The texts are
 * constant triples, and the component strings them together in a fixed order and has useTexts pick
 * the language of each. Nothing is computed from real scores here: the numbers and rules are
 * prose, so they have to be kept in step by hand with whatever does the scoring.
 */
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';

/**
 * Shown in every case, ahead of the other groups.
 */
const scores: readonly TextTriple[] = [
  [
    'سئو (SEO): احتمال اینکه مقاله‌ای با این کلمه در گوگل بالا بیاید. از حجم جست‌وجو، سختی رقابت، اولویت کلمه و هدف جست‌وجو می‌آید.',
    'SEO (search engine optimisation): how likely an article on this keyword is to rank on Google. Built from search volume, competition difficulty, keyword priority and search intent.',
    'السيو (SEO): احتمال أن تتصدر مقالة عن هذه الكلمة في غوغل. يُبنى من حجم البحث وصعوبة المنافسة وأولوية الكلمة ونية البحث.',
  ],
  [
    'ژئو (GEO): احتمال اینکه پاسخ‌های هوش مصنوعی از این مقاله نقل کنند. سؤال، تعریف، مقایسه و راهنمای انجام امتیاز بیشتری می‌گیرند.',
    'GEO (generative engine optimisation): how likely AI answers are to quote this article. Question, definition, comparison and how-to keywords score higher.',
    'GEO: احتمال أن تقتبس إجابات الذكاء الاصطناعي من هذه المقالة. الأسئلة والتعريفات والمقارنات والإرشادات تنال نقاطًا أعلى.',
  ],
];
/**
 * Shown only with hasKeywords, for views in which the opportunity number and the 'No data' mark
 * need explaining.
 */
const ofKeywords: readonly TextTriple[] = [
  [
    'فرصت: عدد اصلی کنار هر کلمه. میانگین سئو و ژئو است و اگر سایت درباره‌اش مقاله داشته باشد، کم می‌شود.',
    'Opportunity: the main number next to each keyword. It blends SEO and GEO, and drops if the site already has an article on the same topic.',
    'الفرصة: الرقم الرئيسي بجانب كل كلمة. يمزج SEO وGEO، وينخفض إن كان في الموقع مقالة عن الموضوع نفسه.',
  ],
  [
    '«بدون داده» یعنی حجم و سختی این کلمه هنوز ثبت نشده و امتیاز سئویش کمتر از واقعیت است.',
    '“No data” means this keyword’s search volume and difficulty aren’t recorded yet, so its SEO score reads lower than it really is.',
    '«لا بيانات» تعني أن حجم البحث والصعوبة لم يُسجَّلا بعد، فتظهر نتيجة SEO أقل من حقيقتها.',
  ],
];
/**
 * The limits stand in each of the three languages, so a change must be made three times. By this
 * text 70 is green, 69 yellow and 39 grey.
 */
const colors: TextTriple = [
  'رنگ‌ها: سبز ۷۰ و بالاتر (خوب)، زرد ۴۰ تا ۶۹ (متوسط)، خاکستری زیر ۴۰ (ضعیف). هر امتیاز از ۰ تا ۱۰۰ است.',
  'Colours: green is 70 or more (good), yellow 40 to 69 (fair), grey below 40 (weak). Every score runs from 0 to 100.',
  'الألوان: الأخضر 70 فأكثر (جيد)، والأصفر 40 إلى 69 (متوسط)، والرمادي أقل من 40 (ضعيف). كل نتيجة من 0 إلى 100.',
];

/**
 * Without hasKeywords the section has three paragraphs, with it five; the colours come last either
 * way. The English text is the key of each paragraph, which keeps keys the same when the language
 * changes and requires the English texts to differ from one another.
 */
export function ScoreExplainer({ hasKeywords = false }: { hasKeywords?: boolean }) {
  const t = useTexts();
  return (
    <CollapsibleSection
      icon="info_outline"
      subtitle={t(
        'سئو شانس دیده‌شدن در گوگل است و ژئو شانس نقل‌شدن در پاسخ‌های هوش مصنوعی.',
        'SEO is the chance of showing up on Google; GEO is the chance of being quoted in AI answers.',
        'SEO فرصة الظهور في غوغل؛ وGEO فرصة الاقتباس في إجابات الذكاء الاصطناعي.',
      )}
      title={t('سئو و ژئو یعنی چه؟', 'What do SEO and GEO mean?', 'ما معنى SEO وGEO؟')}
    >
      <div className="flex flex-col gap-8 text-caption leading-[1.7]">
        {[...scores, ...(hasKeywords ? ofKeywords : []), colors].map((text) => (
          <p key={text[1]}>{t(...text)}</p>
        ))}
      </div>
    </CollapsibleSection>
  );
}
