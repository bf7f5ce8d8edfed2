// What sounds like many a question about money, and is none that the books answer: the prices of shops and of times to come.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { kindsSaid } from '../books/held.ts';
import { tellingWords } from '../books/names.ts';
import { rulesOfFlow } from '../books/usual.ts';
import type { Answer, Asked } from '../form.ts';
import { read } from '../referring-words.ts';
import { isThing } from '../slots/same-things.ts';
import { plainWords } from '../slots/time-said.ts';
import { readPer } from '../slots/when.ts';
import { formsOf } from '../words/endings.ts';
import { paymentForms } from './payment.ts';

/** Bought by weight or from a pump, at another price each time. */
const ofShops = new Set(['خوراک', 'سوپرمارکت', 'میوه', 'گوشت', 'سوخت']);
const asksPrice =
  /(?<!\p{L})(?:قیمت\p{L}*|نرخ|چند(?:ه|ن| است| هست)|کیلو(?:یی)?|لیتری?|دونه\s?\u200c?ای|دانه\s?\u200c?ای|price[sd]?|how much (?:is|are|does|do)|what (?:does|do) .*cost|kilos?|kg|lit(?:re|er)s?|(?:ال|ب)?سعر\p{L}*|ثمن|بكم|بيش|بقديش|كيلو|لتر)(?!\p{L})/iu;
/** What was paid, and whether it rose, stands in the books. */
const isOver =
  /(?<!\p{L})(?:گرون\p{L}*|گران\p{L}*|ارزون\p{L}*|ارزان\p{L}*|rise[ns]?|rose|up|dearer|expensive|increased?|[اأ]?رتفع\p{L}*|زاد\p{L}*|غل[يى]\p{L}*|پول\p{L}*|هزینه\p{L}*|خرید\p{L}*|گرفت\p{L}*|داد\p{L}*|می ?\u200c?د(?:ی|ه)م|خرج\p{L}*|شده?|بوده?|did|was|were|we|i|paid|spen[dt]\p{L}*|bought|budget|دفع\p{L}*|[اإ]شتر\p{L}*|صرف\p{L}*|كان\p{L}*|[نأ]صرف)(?!\p{L})/iu;
const willBe =
  /(?:چقدر?|چند)\s(?:(?:گرون|گران|زیاد|بیشتر|اضافه)[\p{L}\u200c]*\s)?(?:می\s?\u200c?ش(?:ه|ود|ن)|خواهد (?:شد|بود))[\s؟?]*$|(?<!\p{L})(?:گرون|گران)[\p{L}\u200c]* (?:می\s?\u200c?شه|خواهد شد)|^how much will \S+(?: \S+)? (?:be|cost)|(?<!\p{L})will (?!we|i ).*(?:go up|rise|raise|increase|get)(?!\p{L})|(?:(?:رح|راح|ح) ?|س)[يت](?:غل|زيد|صير|كون|رتفع)/iu;

const mayBePrice =
  /^(?:thing|price|spent|budget|world$|other$|owing\.one|asset\.worth|plan\.(?:if|when_sum|month_end))/;

const isOfShop = (word: string): boolean =>
  isThing(word) &&
  everydayThings('hazine', [word], formsOf).some(
    ({ row }) => !row.names.includes('رستوران') && row.names.some((one) => ofShops.has(one)),
  );

export const pricesToCome = ({ t }: Asked['basis']): string =>
  t('قیمت‌های آینده را هیچ‌کس نمی‌داند.', 'Nobody knows what prices will be.', 'لا أحد يعرف الأسعار القادمة.');

/** Undefined for what the books may answer. */
export function outsideBooks(asked: Asked): Answer | undefined {
  const { basis, form, slots, text } = asked;
  const { t } = basis;
  if (!mayBePrice.test(form)) return;
  const times = slots.in('when');
  // "اجاره سال بعد چقدر میشه", but not what five million a month come to
  const isAhead = willBe.test(text) && /\b(?:next|hence)\b/.test(plainWords(text));
  const isNow =
    asksPrice.test(text) &&
    !isOver.test(text) &&
    !slots.has('per') &&
    // "پول نون این ماه چنده"
    times.every(({ said }) => plainWords(said) === 'D0') &&
    !read(text).has('newest', 'mean', 'times') &&
    kindsSaid(text).length === 0;
  if (!isAhead && !isNow) return;
  const bills = rulesOfFlow(basis, 'hazine').map(({ id }) => id);
  const isMeant = (word: string) =>
    // "ماهی" is a month here, and no fish.
    !readPer(word) && (isOfShop(word) || (isAhead && slots.named(word, 'rule').some(({ id }) => bills.includes(id))));
  const found = tellingWords(text).find(({ word }) => isMeant(word));
  if (!found) return;
  const thing = text.slice(found.from, found.to);
  const last = { ...asked, form: 'thing.last', slots: slots.with([{ slot: 'what', said: thing }]) };
  const { text: told, facts } = paymentForms['thing.last']!.tell(last);
  const none = isAhead
    ? pricesToCome(basis)
    : t(`قیمت بازار «${thing}» را نمی‌دانم.`, `I don’t know prices of “${thing}”.`, `لا أعرف سعر «${thing}».`);
  return facts?.rows ? { text: `${none} ${told}`, facts } : { text: none, facts: {} };
}
