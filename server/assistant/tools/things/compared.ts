// Which loan ends first, which goal is near, which land is worth most: things of one kind, put in order by what is asked.
import type { Question } from '../../question.ts';
import { askedBy, type Saying } from './asked.ts';
import { type Kind, rankedBudgets, rankedGoals, rankedOwned } from './ranked.ts';
import { rankedCheques, rankedDebts, rankedLoans, rankedRules } from './ranked-dues.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

/**
 * The first one counts too, so at most two further lines follow it.
 */
const most = 3;
const loss = /ضرر|loss|lost|خسار/;
const orders = ['most', 'more', 'least', 'less', 'soonest', 'latest'];

/**
 * Gives nothing unless the sayings ask for an order, or for which one lost, and a kind with a
 * fitting measure is found. Sorting waits until `tell` runs.
 */
export function findCompared(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading, args } = question;
  const has = (...marks: readonly string[]) => saidWith(sayings, ...marks).length > 0;
  const isWorst = loss.test(reading.text);
  // "قسط ماشین از یخچال بیشتره؟"
  const plans = namedHere(question, 'plan');
  // The counts have to agree: two pieces that name two loans pass, while one piece that fits two
  // loans gives 2 against 1 and does not.
  const isOfPlans = plans.ids.size > 1 && plans.ids.size === plans.pieces.length;
  // Between named loans a bare “more” or “less” is enough. Without them it takes “which” or a
  // superlative, as there is nothing else to compare with.
  const isRanked = has(...orders) && (isOfPlans || has('which', 'most', 'least', 'soonest', 'latest'));
  if (!isRanked && !(isWorst && has('which'))) return;
  const asked = new Set(sayings.flatMap(({ said }) => said));
  // A piece that a saying already took, such as the word for the kind itself, must not count as a
  // thing that was named.
  const pieces = reading.pieces.filter((piece) => !asked.has(piece));
  const named = pieces.flatMap((piece) => piece.named);
  // "ملک" is the name of all of them.
  const isGroup = pieces.length === 1 && named.length > 1 && named.every(({ kind }) => kind === 'belonging');
  const isOther = pieces.length > 0 && !isGroup && !(isOfPlans && pieces.length === plans.pieces.length);
  if (isOther || reading.times.length + reading.amounts.length > 0 || args.isSame) return;
  // What gained the most is told by the list of assets.
  if (has('assets') && has('profit') && !isWorst && !has('least', 'less')) return;
  const isInstallment = /قسط|اقساط|instal/.test(reading.text);
  // The first row with a mark that was said wins, so a goal goes before assets when both are
  // there.
  const kinds: readonly (readonly [marks: readonly string[], kindOf: () => Kind])[] = [
    [['goal'], () => rankedGoals(basis)],
    [['budget'], () => rankedBudgets(basis)],
    [['cheques'], () => rankedCheques(basis)],
    [['owing'], () => rankedDebts(basis)],
    [['recurring'], () => rankedRules(basis)],
    [['assets', 'profit', 'own'], () => rankedOwned(basis, new Set())],
  ];
  const [marks, kindOf] = isGroup
    ? [[], () => rankedOwned(basis, new Set(named.map(({ id }) => id)))]
    : isOfPlans || has('loans')
      ? [['loans', 'owing'], () => rankedLoans(basis, isInstallment, isOfPlans ? plans.ids : undefined)]
      : (kinds.find(([words]) => has(...words)) ?? []);
  if (!marks || !kindOf) return;
  const kind = kindOf();
  // “Profit” may be a kind and a measure at once. Left out here, a saying with only that mark
  // stays among `others`, where it can choose the measure.
  const word = saidWith(sayings, ...marks.filter((mark) => mark !== 'profit'));
  const others = sayings.filter((saying) => !word.includes(saying));
  const measure = kind.measures.find(([needs]) => askedBy(needs, others));
  if (!measure) return;
  const [needs, rank] = measure;
  // The soonest and the cheapest stand at the low end.
  const isLow = has('least', 'less', 'soonest') || isWorst;
  const tell = () => {
    // With values 5, -2 and 9, a question about loss puts -2 first, and one about the most puts 9
    // first.
    const [first, ...rest] = rank().toSorted((a, b) => (isLow ? a.value - b.value : b.value - a.value));
    if (!first) return;
    const lines = rest.slice(0, most - 1).map(({ name, text }) => `- ${name}: ${text}`);
    // The lowest of 2, 4 and 9 is still a gain, so the answer must first say that nothing was
    // lost.
    const head =
      isWorst && first.value >= 0
        ? basis.t(
            'هیچ‌کدام ضرر نداده؛ کمترین سود: ',
            'None has lost anything. Least gained: ',
            'لم يخسر أي منها؛ أقلها ربحًا: ',
          )
        : '';
    return [`${head}«${first.name}»: ${first.text}`, lines.join('\n')].filter(Boolean).join('\n\n');
  };
  const facts: readonly Fact[] = [
    [`${needs} ${orders.map((mark) => `?${mark}`).join(' ')} ?which ?list ?own ?sum ?all ?or ?whose ?whenIs`, tell],
  ];
  return {
    things: [{ title: basis.t(...kind.title), route: kind.route, facts }],
    source: kind.source,
    said: [...word.flatMap(({ said }) => said), ...(isGroup || isOfPlans ? pieces : [])],
  };
}
