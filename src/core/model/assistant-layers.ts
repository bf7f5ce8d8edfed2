// By which layer the assistant answered, and why no quicker one did, as the office reads it.
import type { TextTriple } from './language.ts';

/**
 * The keys are the layer numbers that layerName is given, and they differ from the numbers in the
 * texts: 2 reads "Layer 1" and 4 reads "Layer 2". Don't renumber one to match the other. Each text
 * is in Persian, English and Arabic, in that order.
 */
const layerNames: Readonly<Record<number, TextTriple>> = {
  0: ['لایه‌ی کامل (LLM آزاد)', 'Full layer (free LLM loop)', 'الطبقة الكاملة (حلقة LLM حرّة)'],
  1: ['انحراف؛ بدون مدل', 'Deflect; no model', 'تحويل؛ بلا نموذج'],
  2: ['لایه ۱؛ دانش گردآوری‌شده', 'Layer 1; curated knowledge', 'الطبقة ١؛ معرفة مُنسَّقة'],
  3: ['لایه ۳؛ ابزار اول', 'Layer 3; tool-first', 'الطبقة ٣؛ الأداة أولًا'],
  4: ['لایه ۲؛ مسیریاب نیت', 'Layer 2; intent router', 'الطبقة ٢؛ موجّه النيّة'],
  5: ['پیشنهاد فعال', 'Proactive suggestion', 'اقتراح استباقي'],
  6: ['«منظورت این بود؟»', '“Did you mean?”', '«هل تقصد؟»'],
  7: ['مدل؛ سؤال نامفهوم', 'Model; unmatched question', 'النموذج؛ سؤال غير مفهوم'],
};
/**
 * A number without a name is shown as it is: 9 gives "9" in all three languages.
 */
export const layerName = (layer: number): TextTriple => layerNames[layer] ?? [`${layer}`, `${layer}`, `${layer}`];

const reasonNames: Readonly<Record<string, TextTriple>> = {
  matched: ['لایه‌ی تند جواب داد', 'A fast layer answered', 'أجابت طبقة سريعة'],
  no_route: ['نیت مطمئن یا مسیر فرمان نبود', 'No confident intent / command route', 'لا نيّة واثقة أو مسار أمر'],
  slots_declined: ['آرگومان‌های نیت خوانده نشد', 'Intent arguments unreadable', 'تعذّرت قراءة وسائط النيّة'],
  no_answer: ['ابزار جوابی نداشت', 'The tool had no answer', 'لم يكن لدى الأداة جواب'],
  no_tool: ['هیچ ابزاری به آن نخورد', 'No tool fitted', 'لم تناسبه أي أداة'],
  context_dep: ['جمله به نوبت‌های قبل وابسته بود', 'Sentence depends on earlier turns', 'الجملة تعتمد على أدوار سابقة'],
  switched_off: ['کلید خاموش‌کننده لایه را کنار گذاشت', 'A kill switch excluded the layer', 'مفتاح إيقاف استبعد الطبقة'],
};
/**
 * An unknown reason is shown as its own code. The check for an own key matters because a plain
 * lookup of "constructor" would find what every object inherits, a function and not three texts.
 */
export const reasonName = (reason: string): TextTriple =>
  Object.hasOwn(reasonNames, reason) ? reasonNames[reason]! : [reason, reason, reason];
