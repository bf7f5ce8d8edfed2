// What all answers have in common: names that nobody bears, lists, days, yes and no.
import type { AnswerLink } from '#core/model/assistant-cards.ts';
import { formatJalaliDateShort, type When } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { kindsSaid } from './books/held.ts';
import type { Answer, Asked, Mark, SlotName } from './form.ts';
import type { NamedKind } from './slots/names.ts';
import { isThing } from './slots/same-things.ts';
import { namesNothing, type Slots } from './slots/slots.ts';
import { tellingWords } from './telling.ts';
import { isGivenName, isSelf } from './words/people.ts';

/** One line each, as the chat lists them; a single one is a sentence. */
export const listed = (lines: readonly string[]): string =>
  lines.length === 1 ? lines[0]! : lines.map((line) => `- ${line}`).join('\n');

/** What all of them come to, and each by itself. */
export const inAll = ({ t }: Basis, sum: string, lines: readonly string[]): string =>
  `${t(`روی هم ${sum}:`, `${sum} in all:`, `المجموع ${sum}:`)}\n\n${listed(lines)}`;

/** No such record. */
export const nothing = (text: string, links: readonly AnswerLink[] = []): Answer => ({
  text,
  facts: { rials: 0, count: 0, rows: [] },
  links,
});

/** With a capital where the language has one. */
export const sentenceOf = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

export const dayOf = ({ now, language }: Basis, day: When): string => formatJalaliDateShort(day, now, language);

/** A time that does not begin the sentence: "against last month". */
export const midway = (time: string): string =>
  time.replace(/^(?:The|This|Last|Next|Since|Today|Yesterday|Spring|Summer|Autumn|Winter)\b/, (one) =>
    one.toLowerCase(),
  );

/** "last week", but "in Aban". */
export const inTime = (time: string): string =>
  /^(?:This|Last|Next|Today|Yesterday)\b/.test(time) ? midway(time) : `in ${midway(time)}`;

export const leaves = ({ t }: Basis, rials: number): string =>
  rials >= 0 ? t('می‌ماند', 'is left', 'يبقى') : t('کم می‌آید', 'is missing', 'ينقص');

export const yesOrNo = ({ t }: Basis, yes: boolean): string => (yes ? t('بله', 'Yes', 'نعم') : t('نه', 'No', 'لا'));

/** A mean is told in round figures. */
const round = 100_000;
export const about = ({ money }: Basis, rials: number): string => money.ofRials(Math.round(rials / round) * round);

/** "A، B و C" */
export const joined = ({ t }: Basis, all: readonly string[]): string =>
  all.length < 2
    ? (all[0] ?? '')
    : `${all.slice(0, -1).join(t('، ', ', ', '، '))}${t(' و ', ' and ', ' و')}${all.at(-1)}`;

/** Of charts: in the money in which the person counts. */
export const inOwnMoney = ({ rates, currency }: Basis, rials: number): number =>
  Math.round(rials / (rates.inRials(1, currency.displayCurrencyId ?? null) ?? 10));

const mostOthers = 6;

/** A name is never passed over. @param others what there is instead */
export function unknown(basis: Basis, name: string, others: readonly string[] = []): Answer {
  const { t } = basis;
  const all = joined(basis, others.slice(0, mostOthers));
  const text = t(`«${name}» ثبت نشده است.`, `“${name}” is not recorded.`, `«${name}» غير مسجل.`);
  const there = all && t(` این‌ها هست: ${all}.`, ` There are: ${all}.`, ` الموجود: ${all}.`);
  return { text: text + there, stranger: name };
}

/** What of a question no answer takes into account where it does not look at it. */
const conditions = /^(?:what2?|without|who2?|account|to|amount|least|most|when)$/;

/** A condition that was passed over is named: the figure would be taken for that of the narrower question. */
export function withUnread(basis: Basis, slots: Slots, answer: Answer): Answer {
  const isTold = (said: string) => [`«${said}»`, `“${said}”`].some((one) => answer.text.includes(one));
  const passed = slots
    .unread()
    .filter(({ slot, said }) => conditions.test(slot) && (slot === 'without' || !namesNothing(said)) && !isTold(said));
  const isClaim = Object.keys(answer.facts ?? {}).length > 0;
  if (passed.length === 0 || !isClaim || answer.action || answer.ask) return answer;
  const { t } = basis;
  const isOfOne = ({ slot, said }: Mark) => slot.startsWith('who') && slots.isMember(said);
  const quoted = (some: readonly Mark[]) =>
    joined(
      basis,
      some.map(({ said }) => t(`«${said}»`, `“${said}”`, `«${said}»`)),
    );
  const [people, others] = [quoted(passed.filter(isOfOne)), quoted(passed.filter((mark) => !isOfOne(mark)))];
  const isOfSelf = passed.some(({ slot, said }) => slot === 'who' && isSelf(said));
  const one = isOfSelf ? t('تو', 'you', 'لك وحدك') : people && t(people, people, `لـ${people} وحده`);
  const notes = [
    one &&
      t(
        `این برای همه‌ی خانواده است، نه فقط ${one}.`,
        `This is of the whole household, not of ${one} alone.`,
        `هذا للعائلة كلها، لا ${one}.`,
      ),
    others &&
      t(
        `${others} در این جواب حساب نشده است.`,
        `This does not take ${others} into account.`,
        `هذا الجواب لا يراعي ${others}.`,
      ),
  ].filter(Boolean);
  return { ...answer, text: `${answer.text}\n\n${notes.join(' ')}` };
}

/** What has to be known to answer. */
export const missing = (text: string, slot: SlotName): Answer => ({ text, ask: { slot } });

export const isAnswer = (found: object): found is Answer => 'text' in found;

/** "شقتنا اللي بفرديس" is «آپارتمان فردیس»: what else was said names no other thing, and nobody else. */
function isMeantBy(slots: Slots, name: string, said: string): boolean {
  const words = tellingWords(said);
  const others = words.filter((word) => !slots.isCalled(name, word));
  const isSaid = (own: string) => kindsSaid(own).length > 0 || words.some((word) => slots.isCalled(own, word));
  const isWhole = tellingWords(name).every(isSaid);
  return isWhole && !others.some((word) => isThing(word) || isGivenName(word) || slots.isRelative(word));
}

/** Those records of which the question speaks: all where no name was said, else what to say instead. */
export function only<T extends { readonly id: string }>(
  { basis, slots }: Pick<Asked, 'basis' | 'slots'>,
  all: readonly T[],
  nameOf: (one: T) => string,
  kind: NamedKind | readonly NamedKind[],
  from: readonly SlotName[] = ['what', 'what2', 'who', 'account'],
): readonly T[] | Answer {
  const kinds = [kind].flat();
  // "قسطای امیر" are those paid from his account.
  const namedBy = (said: string): readonly { readonly id: string }[] => {
    const named = slots.named(said, ...kinds);
    const accounts = named.length > 0 ? [] : slots.named(said, 'account').map(({ id }) => id);
    return accounts.length > 0
      ? all.filter((one) => 'hesabBankiId' in one && accounts.includes(`${one.hesabBankiId}`))
      : named;
  };
  // Whose a goal is nobody wrote down: that is told, and no name.
  const isNobodys = ({ slot, said }: Mark) => slot === 'who' && slots.isMember(said) && namedBy(said).length === 0;
  const rest = slots.marks.filter((mark) => !isNobodys(mark));
  if (rest.length < slots.marks.length) return only({ basis, slots: slots.with(rest) }, all, nameOf, kind, from);
  const without = slots.leftOut((one) => slots.named(one, ...kinds)).map(({ id }) => id);
  const said = slots.all(...from);
  if (said.length === 0) return all.filter(({ id }) => !without.includes(id));
  // "حقوقِ نرگس" is one thing, though each word has a slot of its own.
  const together = slots.named(said.join(' '), ...kinds);
  const each = said.map(namedBy);
  // "طلا یا صندوق؟" is asked of both by who owns no «صندوق طلا».
  const isHeld = (some: readonly { readonly id: string }[]) => all.some(({ id }) => some.some((one) => one.id === id));
  const isSeveral = slots.has('what2') || slots.all('what').length > 1;
  const isOne = together.length > 0 && ((isHeld(together) && !isSeveral) || !each.every(isHeld));
  const stranger = isOne ? -1 : each.findIndex(({ length }) => length === 0);
  if (stranger >= 0) {
    const name = said[stranger]!;
    const names = [...new Set(all.map(nameOf))];
    const answer = unknown(basis, name, names);
    // "The garden in Karaj", where only one elsewhere is written down.
    const near = names.filter((one) => name.split(' ').some((word) => slots.isCalled(one, word)));
    const clear = near.filter((one) => isMeantBy(slots, one, name));
    if (clear.length === 1 && said.length === 1) return all.filter((one) => nameOf(one) === clear[0]);
    const { slot } = slots.marks.find((mark) => mark.said === name) ?? {};
    const options = near.length > 0 ? near : names.slice(0, mostOthers);
    return slot && options.length > 0
      ? { ...answer, ask: { slot, options: options.map((one) => ({ said: one, label: one })) } }
      : answer;
  }
  const ids = new Set((isOne ? together : each.flat()).map(({ id }) => id));
  return all.filter(({ id }) => ids.has(id) && !without.includes(id));
}
