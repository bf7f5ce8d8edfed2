// What the books hold in other words than the question's: before anything is denied, these are sought in all that was written.
import { tellingWords } from '../books/names.ts';
import { type Filed, filedIn } from '../books/picked.ts';
import { type Mark, type Meant, markOf, naming } from '../form.ts';
import { forms } from '../forms.ts';
import type { Listener } from '../listener.ts';
import { isOfQuestion } from '../referring-words.ts';
import { comparable, withoutVerbs } from '../slots/same-things.ts';
import { Slots } from '../slots/slots.ts';

/** "Sugar" of "sugar for the cakes" tells less than "cakes", which only one title has. */
function wordsOfBest({ basis, names }: Listener, words: readonly string[], isMarked: (word: string) => boolean) {
  const count = filedIn(basis, 'hazine').length + filedIn(basis, 'daramad').length;
  const found = new Map<string, { readonly words: readonly string[]; readonly weight: number }>();
  for (const word of new Set(words)) {
    const titles = names.titles(word);
    const weight = Math.log(1 + count / titles.length) * (isMarked(word) ? 2 : 1);
    for (const title of titles) {
      const before = found.get(title) ?? { words: [], weight: 0 };
      found.set(title, { words: [...before.words, word], weight: before.weight + weight });
    }
  }
  return [...found.values()].sort((a, b) => b.weight - a.weight)[0]?.words;
}

const ofLast = /\.(?:when|last|came|paid|worth|profit)$/;

/** The same question about what bears most of its words, in the direction in which that money went. */
export function nearestIn(listener: Listener, text: string, { form, marks }: Meant): Meant | undefined {
  if (!/^(?:spent|earned|thing|asset)\./.test(form)) return;
  const { basis, names } = listener;
  const times = new Slots(listener, []).timesIn(text).map(({ said }) => said);
  const named = marks.filter(({ slot }) => naming.includes(slot)).map(({ said }) => said);
  // What goes on speaks of what was named before.
  const whole = [text, ...named.filter((said) => !text.includes(said))].join(' ');
  const plain = withoutVerbs(times.reduce((rest, said) => rest.replace(said, ' '), whole));
  const words = tellingWords(plain).map(({ from, to }) => plain.slice(from, to));
  const telling = words.filter((word) => !isOfQuestion(comparable(word)));
  const said = wordsOfBest(listener, telling, (word) => named.some((name) => name.includes(word)))?.join(' ');
  if (!said) return;
  const titles = new Set(names.titles(said));
  const isSuch = ({ title }: Filed) => titles.has(title);
  const flows = (['hazine', 'daramad'] as const).filter((flow) => filedIn(basis, flow).some(isSuch));
  const asked = form.startsWith('earned.') ? 'daramad' : 'hazine';
  const isIn = (flows.includes(asked) ? asked : flows[0]) === 'daramad';
  const [head, last] = isIn ? ['earned', 'earned.last'] : ['spent', 'thing.last'];
  const same = form.replace(/^\w+/, head);
  const when = marks.filter(({ slot }) => slot === 'when');
  const what: Mark = { slot: 'what', said };
  return {
    form: ofLast.test(form) ? last : forms.has(same) ? same : `${head}.sum`,
    marks: [what, ...(times.length > 0 ? markOf('when', times[0]) : when)],
  };
}
