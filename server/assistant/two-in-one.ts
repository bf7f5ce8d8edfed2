// Where a sentence says more than it asks, or asks two things: "سلام، گوشت گرون شده، امسال چقدر خریدیم؟ به امیر نگیا".
import { conditionsIn, orWhom } from './conditions.ts';
import { hear, leavesOut } from './ear/hear.ts';
import { hasSlot, type Mark, type Meant, naming, type SlotName, unmarked } from './form.ts';
import { forms } from './forms.ts';
import { isCard, replaced } from './going-on.ts';
import { read, refersBack, saysNothing } from './referring-words.ts';
import { type Outcome, reply, type Talk } from './reply.ts';
import { sumsIn } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { namesNothing } from './slots/slots.ts';
import { isTime } from './slots/when.ts';
import { asksSomething, speaksOfBoth } from './telling.ts';
import { isSelf } from './words/people.ts';

const surelyHeard = 0.8;
/** What comes behind is asked of that. */
const ifSaid = /^(?:if|compared|اگ[ره]|نسبت به|در مقایسه|لو|إذا|مقارن[ةه]|بالمقارن[ةه])\s/iu;
const ofIt =
  /\p{L}{2}ش(?:و|ون|ونو)(?!\p{L})|(?<!\p{L})(?:(?:پول|مال|برا|به|از)ش|که \p{L}{2,}یم|(?:when|since) we \p{L}+)(?!\p{L})/iu;

const narrowing =
  /\p{N}|^(?:نه|no|لا)[\s،,]|(?<!\p{L})(?:بدون|بجز|به ?جز|غیر|منها|فقط|تنها|حساب نکن|منظور\p{L}*|یعنی|(?:رو|را) (?:می‌?گم|عرض)|همو?ن|only|just|without|except|not|mean|بس|غير|دون|عدا|يعني|قصدي)(?!\p{L})/iu;

/** "چند بار رفتم آرایشگاه؟ به امیر نگیا": of what is said behind a question only a time still belongs to it. */
function withoutAfterthought(text: string): string {
  const [, question = '', said = ''] = /^(\S+(?:\s\S+){2,}?)[؟?]+\s+([^؟?]+(?:\s[^؟?\s]+){2,})$/u.exec(text) ?? [];
  if (question === '' || narrowing.test(said) || leavesOut(said) || sumsIn(said).length > 0 || asksSomething(said))
    return text;
  const times = said.split(/[،,.!](?:\s+|$)/u).filter(isTime);
  const asked = `${[question, ...times].join('، ')}؟`;
  const [whole, alone] = [text, asked].map((one) => hear(one).forms[0]!);
  return alone!.share > surelyHeard && alone!.form === whole!.form ? asked : text;
}

/** "بدون اجاره، …", "from my card, …" */
const narrows = (text: string): boolean =>
  leavesOut(text) || isThing(text) || /^(?:از|با|from|with|by|on|من|على)\s\S+(?:\s\S+)?$/iu.test(text);

/** "گوشت خیلی گرون شده، امسال چقدر گوشت خریدیم؟": what is said first asks nothing. */
export function withoutRemark(typed: string): string {
  const text = withoutAfterthought(typed);
  const [, remark = '', question = ''] = /^(.+)[،,.!؛]\s+(.+)$/u.exec(text) ?? [];
  // "بنزین ۳۰۰ زدم، …" tells something to be written down.
  const isRemark =
    question !== '' &&
    !/[؟?\p{N}]|چقد|چند|کدوم|how|what|who|which|كم|منو|مين/iu.test(remark) &&
    !ifSaid.test(remark) &&
    !narrows(remark);
  if (!isRemark || !asksSomething(question)) return text;
  const [all, own] = [hear(text), hear(question)];
  const { form, share } = own.forms[0]!;
  const marks = own.marksFor(form);
  const isOfBoth = read(question).has('together', 'all');
  // "راننده‌ی سرویس پیام داده، این ماه پولشو دادیم؟" goes back to the one before.
  const isOfAll = /^(?:spent|earned|saved|due|month)\./.test(form) && !refersBack(question) && !ofIt.test(question);
  const isNamed = marks.some(
    ({ slot, said }) => (slot === 'when' && isOfAll) || (naming.includes(slot) && !namesNothing(said)),
  );
  // "ماه پیش مهمون داشتیم، چقدر گوشت خریدیم؟"
  const isElse = ({ slot, said }: Mark) =>
    !question.includes(said) &&
    !(slot === 'when' ? hasSlot(marks, 'when') : slot !== 'amount' && (hasSlot(marks, ...naming) || isOfBoth));
  const isLost = all.marksFor(all.forms[0]!.form).some(isElse);
  // "چک مینا بیستم بیاد، چک مدرسه رو جواب میده؟" counts with what comes first.
  const isCondition = isCard(form) || form.endsWith('.covered');
  // "That's a lot. And last autumn?"
  const isFurther = /^(?:and|و)\s/iu.test(question);
  return (isNamed || isFurther || (isOfAll && isOfBoth)) && !isLost && !isCondition && share > surelyHeard
    ? question
    : text;
}

interface Part extends Meant {
  readonly text: string;
}

const cuts = /[؟?،,]|\sو(?:\s|(?=(?:كم|متى|شو|شنو|شوكت|شكد|وين|مين)\s))|\sand\s/gu;
const asksAgain = /^(?:چقدر|چقد|كم|how (?:much|many))\s/iu;
/** "پول گوشت و مرغمون چقدر شد" is one question. */
const topicOf = ({ form }: Meant) => (/^(?:spent|thing)\./.test(form) ? 'paid' : forms.get(form)?.group);

/** "چقدر خرج کردم و قسط بعدیم کیه؟": two questions, where each by itself is surely one. */
export function twoIn({ listener }: Talk, text: string): readonly Part[] | undefined {
  const whole = hear(text);
  const said = whole.marksFor(whole.forms[0]!.form);
  // "If Narges stopped working, could we pay the rent?" is one, "بدون اجاره و قبض‌ها" leaves out both, and two are compared.
  if (ifSaid.test(text) || hasSlot(said, 'without', 'what2', 'who2')) return;
  const surelyAsked = (part: string): Part | undefined => {
    const { forms: heard, marksFor } = hear(part);
    const { form, share } = heard[0]!;
    const marks = marksFor(form);
    // "آني لو أمير" asks nothing by itself.
    const isSure =
      share > surelyHeard &&
      !isCard(form) &&
      (marks.length === 0 ||
        unmarked(part, marks, ' ')
          .split(' ')
          .some((word) => !isSelf(word) && !saysNothing(word) && !orWhom.test(word)));
    return isSure
      ? { form, marks: [...marks, ...conditionsIn(listener, part, { form, marks }).conditions], text: part }
      : undefined;
  };
  for (const { 0: cut, index } of text.matchAll(cuts)) {
    const isWithin = (one: Mark) => {
      const at = text.indexOf(one.said);
      return at >= 0 && at < index && at + one.said.length > index;
    };
    const parts = [text.slice(0, index), text.slice(index + cut.length)].map((part) => part.trim());
    // "… for the rent and the loans", "on meat and chicken in Azar"
    const beside = [parts[0]!.split(' ').at(-1)!, parts[1]!.split(' ', 1)[0]!];
    const isList = beside.every(isThing) && !speaksOfBoth(beside.join(' '));
    if (said.some(isWithin) || isList || parts.some((part) => !part.includes(' ') || namesNothing(part))) continue;
    const [one, other] = parts.map(surelyAsked);
    // "… for the rent this year, and how much for electricity?"
    const isAgain =
      asksAgain.test(parts[1]!) && [one, other].every((part) => part && hasSlot(part.marks, 'what', 'who'));
    if (!one || !other || !topicOf(one) || !topicOf(other) || (topicOf(one) === topicOf(other) && !isAgain)) continue;
    // "What did we earn and spend in Aban?", "دلار چنده و چندتا داریم؟"
    const lent = (from: Part, to: Part, slots: readonly SlotName[]): Part => ({
      ...to,
      marks: replaced(
        from.marks.filter(({ slot }) => slots.includes(slot) && forms.get(to.form)!.uses.includes(slot)),
        to.marks,
      ),
    });
    const isNamed = hasSlot(other.marks, ...naming);
    return [
      lent(other, one, isAgain ? ['when', 'what'] : ['when']),
      lent(one, other, isNamed ? ['when'] : ['when', ...naming]),
    ];
  }
}

export function bothAnswered(talk: Talk, text: string, two: readonly Meant[]): Outcome | undefined {
  const [first, second] = two.map((meant) => reply(talk, text, [meant]));
  return first && second && together(first, second);
}

export function together(first: Outcome, second: Outcome): Outcome | undefined {
  const [one, other] = [first.answer, second.answer];
  // "Is it possible?" is no second question, what nobody knows no answer, and "آني لو أمير" no question of its own.
  if (!one?.facts || !other?.facts || one.ask || other.ask || one.stranger || other.stranger) return;
  const { links = [] } = one;
  const others = (other.links ?? []).filter(({ route }) => !links.some((link) => link.route === route));
  // "60% less" was told with its sum.
  const isVerdict = one.facts.yes !== undefined && other.facts.yes === undefined;
  const isWithin = !isVerdict && one.facts.rials !== undefined && one.facts.rials === other.facts.rials;
  const text = isWithin ? other.text : `${one.text}\n\n${other.text}`;
  // What only reckons with the first is no question of its own.
  const own = other.isReckoned ? first : second;
  return { ...own, answer: { ...one, ...own.answer, text, links: [...links, ...others] } };
}

const inMoney = /(?<!\p{L})(?:in |به |بال)(?:dollars?|euros?|دلار|یورو|دولار|يورو)(?!\p{L})/iu;

/** "How much was the washer repair, and have we had it fixed before?": the second makes sense only after the first. */
export function askedOn(text: string): readonly [first: string, second: string] | undefined {
  if (ifSaid.test(text)) return;
  const [money = ''] = inMoney.exec(text) ?? [];
  const sum = text.replace(money, '').trim();
  // "How much do we have in dollars?" asks which of them we own.
  if (
    money &&
    hear(sum)
      .marksFor(hear(sum).forms[0]!.form)
      .some(({ slot }) => naming.includes(slot))
  )
    return [sum, money];
  const isAsked = (part: string) => asksSomething(part) && part.includes(' ');
  for (const { 0: cut, index } of text.matchAll(cuts)) {
    const [first, second] = [
      text.slice(0, index).trim(),
      text
        .slice(index + cut.length)
        .replace(/^\s*(?:و|and)\s+/u, '')
        .trim(),
    ];
    if (!first || !second || !isAsked(first) || !isAsked(second)) continue;
    const [own] = hear(first).forms;
    const { goesOn, forms: next, marksFor } = hear(second, own!.form);
    const then = next[0]!;
    const isSame = then.form === 'same' || then.form === own!.form;
    const isSure = own!.share > surelyHeard && then.share > surelyHeard - (isSame ? 0.1 : 0);
    // "How much did I spend, and how much did Amir?" is asked of another, while a new question names nothing.
    const isNamed = hasSlot(marksFor(then.form), ...naming);
    if (isSure && goesOn && isNamed === isSame && !isCard(own!.form) && !isCard(then.form)) return [first, second];
  }
}
