// "پول پیتزا رو رضا داد", "شام رو مینا حساب کرد ۸۰۰": somebody else paid for what was bought. That brings no money, and pays back no debt.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isGivenName, isRelative } from '../../words/people.ts';
import { spelled, wordsOf } from '../../words/spelling.ts';
import { debtForm } from '../debt-drafts.ts';
import { openDebts } from '../open-debts.ts';
import { readingsOf } from '../title-runs.ts';
import { figuresIn, nearest } from './figures.ts';
import { knownPerson } from './people.ts';

/**
 * A piece of pattern source, hence the doubled backslash. The lookahead needs the u flag and keeps
 * "داد" from matching inside "دادم", where the speaker paid.
 */
const paid = '(?:حساب کرد|پرداخت کرد|داد)ه?(?!\\p{L})';
/**
 * The first pattern that matches wins. All of them name their groups alike, so the caller need not
 * know which one it was; the last has no half. A bare و counts as the object ending: "پول موتورو
 * رضا داد" gives "موتور" and "رضا".
 */
const orders: readonly RegExp[] = [
  // "نصف پول پیتزا رو رضا داد"
  new RegExp(`^(?<half>نصف )?(?:پول |هزینه |خرج )?(?<what>\\D+?)(?: رو| را|و) (?<who>\\p{L}+) ${paid}`, 'u'),
  new RegExp(`^(?<who>\\p{L}+) (?<half>نصف )?(?:پول |هزینه |خرج )?(?<what>\\D+?)(?: رو| را|و) ${paid}`, 'u'),
  // "شام ۸۰۰ شد مینا حساب کرد"
  /^(?<what>\D+?) [\d۰-۹]\S*(?: \S+)? شد[،,]? (?<who>\p{L}+) حساب کرد/u,
];

interface Paid {
  readonly what: string;
  readonly who: string;
  readonly isHalf: boolean;
}

const owed = /(?<!\p{L})(?:باید|بدهکار|قرض|نسیه|پس ب?د)/u;

/**
 * Matching the sentence is not enough: the thing must be found among everyday expenses and the
 * payer must be a person, or nothing is returned.
 */
function paidForUsIn({ text }: Pick<Reading, 'text'>): Paid | undefined {
  // "… باید بهش بدم" says so itself.
  if (owed.test(text)) return;
  const said = orders.map((order) => order.exec(text)?.groups).find(Boolean);
  const { what = '', who = '', half } = said ?? {};
  const isBought =
    everydayThings(
      'hazine',
      wordsOf(what).map(({ word }) => word),
      readingsOf,
    ).length > 0;
  // A given name will do with any of the verbs, but a relative counts only where the text has
  // "حساب کرد".
  const isSomebody = isGivenName(spelled(who)) || (isRelative(spelled(who)) && /حساب کرد/u.test(text));
  return isSomebody && isBought ? { what, who, isHalf: half !== undefined } : undefined;
}

/**
 * In rials, so 500,000 toman: what nearest weighs the told figure against.
 */
const usualPurchase = 5_000_000;

/**
 * Ends in one of three ways: undefined when this is not such a sentence, a question when no figure
 * was told, or a filled-in debt form, which the user still has to save.
 */
export function paidForUs(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t } = basis;
  const found = paidForUsIn(reading);
  if (!found) return;
  const { what, who, isHalf } = found;
  // One whole word of an account's name is enough: an account called "کارت رضا" makes "رضا" a
  // member. What a member paid is the household's own money, so no debt may come of it.
  const isMember = basis.recordsOf('hesab-banki', HesabBanki).some(({ name }) => name.split(/\s+/).includes(who));
  const words = wordsOf(what).map(({ word }) => word);
  // "پول موتورو رضا داد": that is what he owes money for.
  const isOfDebt = openDebts(basis).some(({ note }) => wordsOf(note).some(({ word }) => words.includes(word)));
  if (isMember || isOfDebt) return;
  // Taken from the whole sentence, since the sum may stand before or after the verb. Further
  // figures are ignored.
  const [figure] = figuresIn(reading, { from: 0, to: reading.words.length });
  // For a half, the text does not claim that none of the user's money went.
  const head = isHalf
    ? t(`نصف «${what}» را ${who} داده است.`, `${who} paid half of “${what}”.`, `دفع ${who} نصف «${what}».`)
    : t(
        `«${what}» را ${who} داده و از پول تو چیزی کم نشده است.`,
        `${who} paid for “${what}”, so none of your money went.`,
        `دفع ${who} ثمن «${what}»، فلم ينقص من مالك شيء.`,
      );
  if (!figure)
    return {
      text: `${head} ${t('اگر باید پسش بدهی، بگو چقدر.', 'If you are to pay it back, say how much.', 'إن كان عليك ردّه فقل كم.')}`,
      isAsking: true,
    };
  // The debt is the user's own, with no due day and no account chosen. The figure goes in as told
  // and is not halved, even when isHalf is set.
  const form = debtForm(basis, {
    ...{ isOwn: true, isLent: false, rials: nearest(figure, usualPurchase), person: knownPerson(reading), who },
    ...{ due: undefined, account: { id: undefined, said: '' }, why: what },
  });
  // The form is spread first so that this text replaces any text it brings along; the other way
  // round the explanation could be lost.
  return {
    ...form,
    text: `${head} ${t('اگر باید پسش بدهی، فرم بدهی‌اش را پر کرده‌ام؛ باز کن و ثبتش کن.', 'If you are to pay it back, I filled in the form of that debt: open it and save.', 'إن كان عليك ردّه فقد ملأت نموذج الدين: افتحه واحفظه.')}`,
  };
}
