// "امیر بیشتر خرج می‌کنه یا نرگس": nobody records who spent, but from whose account it went.
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { isGivenName } from '../../words/people.ts';
import type { Period } from '../../words/spans.ts';
import { wordsOf } from '../../words/spelling.ts';
import { linkTo } from './naming.ts';
import type { Picked } from './pick.ts';
import { entriesOf, type Query, sumOf } from './query.ts';
import { lastMonths } from './stretches.ts';

const ownerIn = (name: string): string | undefined => {
  // The cut is made in name itself, so the owner is shown as the account spells it; undefined
  // where no word is a given name.
  const owner = wordsOf(name).find(({ word }) => isGivenName(word));
  return owner && name.slice(owner.from, owner.to);
};

/**
 * The lookbehind keeps کی from matching at the end of a longer word such as یکی.
 */
const asksWho = /(?<!\p{L})کی(?: از همه)? (بیشتر|کمتر) خرج (?:می[\s\u200c]?کنه|می[\s\u200c]?کند|کرده?)(?!\p{L})/u;
/** "کی بیشتر خرج میکنه": the accounts that bear somebody's name. */
export function whoSpends(question: Question, query: Query): Answer | undefined {
  const { basis } = question;
  if (query.picks.length > 0 || !asksWho.test(question.text)) return;
  const picks = basis
    .recordsOf('hesab-banki', HesabBanki)
    .filter(({ name }) => ownerIn(name))
    .map(({ id, name }): Picked => ({ kind: 'account', ids: [id], name, fits: (one) => one.hesabBankiId === id }));
  // The answer sets exactly two sums beside each other, so a third account with a name on it would
  // go untold.
  if (picks.length !== 2) return;
  question.has('when', 'most', 'least', 'spending', 'more');
  // Asked in Mehr with no time said, this covers Farvardin to Shahrivar: the running month is left
  // out.
  return spenders(question, { ...query, picks }, question.period ?? lastMonths(basis, 6));
}

/** What went out of two accounts, that of the one who is asked for first. */
export function spenders(question: Question, query: Query, period: Period): Answer {
  const { basis } = question;
  const { t, money } = basis;
  question.has('who');
  // When both are heard, more wins.
  const isLess = question.has('less') && !question.has('more');
  // Needs at least two picks, since first and second are used below without a check. Sums of 300
  // and 500 put 500 first for more and 300 first for less, so the sentence opens with the answer
  // either way.
  const [first, second] = query.picks
    .map((pick) => ({ name: pick.name, rials: sumOf(entriesOf({ ...query, picks: [pick] }, period)) }))
    .sort((a, b) => (isLess ? a.rials - b.rials : b.rials - a.rials));
  const [one, other] = [first!.rials, second!.rials].map((rials) => money.ofRials(rials));
  // A person is named only when both accounts bear a given name. With Amir's account beside a
  // joint one, the head speaks of the account instead.
  const owner = ownerIn(second!.name) ? ownerIn(first!.name) : undefined;
  const [more, less] = [t('بیشتر', 'more', 'أكثر'), t('کمتر', 'less', 'أقل')];
  const way = isLess ? less : more;
  const head = owner
    ? t(`${owner} ${way} خرج کرده`, `${owner} spent ${way}`, `${owner} أنفق ${way}`)
    : t(
        `از «${first!.name}» ${way} خرج شده`,
        `From “${first!.name}” ${way} was spent`,
        `من «${first!.name}» أُنفق ${way}`,
      );
  return {
    text: t(
      `${head}: ${period.name} ${one} از «${first!.name}» رفته و ${other} از «${second!.name}».`,
      `${head}: ${one} from “${first!.name}” and ${other} from “${second!.name}” (${period.name.toLowerCase()}).`,
      `${head}: ${period.name} ${one} من «${first!.name}» و${other} من «${second!.name}».`,
    ),
    links: [linkTo(query, period)],
  };
}
