// Where a sentence says more than it asks, or asks two things: "سلام، گوشت گرون شده، امسال چقدر خریدیم؟ به امیر نگیا".
import { kindsSaid } from './books/held.ts';
import { conditionsIn, orWhom } from './conditions.ts';
import { decide } from './decide.ts';
import { hear, leavesOut } from './ear/hear.ts';
import { hasSlot, type Mark, type Meant, naming, type SlotName, unmarked } from './form.ts';
import { forms } from './forms.ts';
import { isCard, replaced } from './going-on.ts';
import { isOfQuestion, refersBack, saysNothing } from './referring-words.ts';
import { type Outcome, ofNothing, type Talk } from './reply.ts';
import { sumsIn } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { namesNothing, Slots } from './slots/slots.ts';
import { isTime } from './slots/when.ts';
import { asksSomething, speaksOfBoth, warning } from './telling.ts';
import { formsOf } from './words/endings.ts';
import { isGivenName, isRelative, isSelf } from './words/people.ts';
import { spelled } from './words/spelling.ts';

const surelyHeard = 0.8;
const isClear = (text: string): boolean => decide(hear(text).forms).length === 1;
/** What comes behind is asked of that. */
const ifSaid = /^(?:if|compared|اگ[ره]|نسبت به|در مقایسه|لو|إذا|مقارن[ةه]|بالمقارن[ةه])\s/iu;
const ofIt =
  /\p{L}{2}(?:ش(?:و|ون|ونو)|[یخردب]?مش|نا(?:ه|ها|هم|هن))(?!\p{L})|(?<!\p{L})(?:(?:پول|مال|برا|به|از)ش|مال (?:ما|خودمون)|ours|تبعنا|مالنا|اونجا|هناك|که \p{L}{2,}یم|(?:when|since) we \p{L}+)(?!\p{L})/iu;

const narrowing =
  /\p{N}|^(?:نه|no|لا)[\s،,]|(?<!\p{L})(?:بدون|بجز|به ?جز|غیر|منها|فقط|تنها|حساب نکن|منظور\p{L}*|یعنی|(?:رو|را) (?:می‌?گم|عرض)|همو?ن|only|just|without|except|not|mean|بس|غير|دون|عدا|يعني|قصدي)(?!\p{L})/iu;

const why =
  /^(?:(?:my )?\S+ (?:میگ[هن]|گفته?|says?|said|thinks?|ب?[يت][قگ]ول\p{L}*)|و?(?:من که|چون|آخه|اخه|فکر (?:کنم|می)|حس می|به نظر|گمون|شاید|بلکه|because|cause|maybe|perhaps|i (?:think|guess|bet|want|need|wonder|have no|can(?:no|['’])t|do(?:n['’]t| not))|نمی\u200c?دونم|یادم نی|ما (?:[أا]?عرف|[أا]دري|[أا]تذكر)|مدري|و?(?:ل|عل|ع)?(?:شان|مشان)|ل[أا]ن\p{L}*|مشان|يمكن|[أا]ظن|[أا]عتقد|بظن|[أب]?حس))(?!\p{L})/iu;

/** "چند بار رفتم آرایشگاه؟ به امیر نگیا": of what is said behind a question only a time still belongs to it, and of a reason nothing. */
function withoutAfterthought(text: string, before: string | undefined): string {
  const [, question = '', said = ''] = /^(.+?)[؟?]+\s+([^؟?]+(?:\s[^؟?\s]+){2,})$/u.exec(text) ?? [];
  const isWhy = why.test(said);
  // "It is getting old", "ما عنا وقت"
  const told = said.replace(/(?<=\s)(?:is|are|has|have|do|does|did)(?=\s)|(?<!\p{L})ما(?=\s)/giu, '');
  const isOfIt = narrowing.test(said) || leavesOut(said) || sumsIn(said).length > 0 || asksSomething(told);
  if (question === '' || (isOfIt && !isWhy)) return text;
  const times = isWhy ? [] : said.split(/[،,.!](?:\s+|$)/u).filter(isTime);
  const asked = `${[question, ...times].join('، ')}؟`;
  const { forms: heard, goesOn } = hear(asked, before);
  return heard[0]!.form !== 'talk' && (isWhy || goesOn || isClear(asked)) ? asked : text;
}

/** "بدون اجاره، …", "from my card, …" */
const narrows = (text: string): boolean =>
  (isTime(text) && /^(?!and |و(?: |ال))\S+(?:\s\S+){0,2}$/iu.test(text)) ||
  leavesOut(text) ||
  isThing(text) ||
  /^(?:از|با|from|with|by|on|من|على)\s\S+(?:\s\S+)?$/iu.test(text);

const asked =
  /[؟?\p{N}]|(?<!\p{L})(?:چه\s|plus\s|(?:رو|را) می\u200c?گم|چقد|چند(?!\s\p{L}+ه\s)|کدوم|(?:how|what|who|which|و?كم|منو|مين)(?!\p{L}))/iu;
const clauseEnds = /[،,.!؛]\s+|\s(?:و\s|and\s|but\s|ولی\s|بس\s|و(?=ما\s))/giu;

/** "امیر" of "تولد امیره" */
const personIn = (word: string) =>
  formsOf(spelled(word.toLowerCase().replace(/['’]s$/u, ''))).find((form) => isGivenName(form) || isRelative(form));
const isPerson = (word: string) => isOfQuestion(word.toLowerCase()) || personIn(word.split('-')[0]!) !== undefined;
const forThem = /\s(?:(?:برا|واس)ش|for (?:him|her)|[إا]?ل(?:ه|ها|و))(?=[\s؟?]|$)/iu;
/** "تولد امیره، پارسال کادوش چند شد؟": whose it is was said before. */
function withOwner(remark: string, question: string): string {
  const owner = remark.split(' ').map(personIn).findLast(Boolean);
  if (!owner || question.split(' ').some(personIn)) return question;
  const theirs = question.replace(/(?<=\s)(?:his|her)(?=\s)/giu, `${owner}’s`).replace(/[\p{L}\u200c]+/gu, (word) => {
    const thing = word.replace(/\u200c?ش$/u, '');
    return isThing(thing) && (forThem.test(question) || thing !== word)
      ? `${thing.replace(/(?<=[اوه])$/u, 'ی')} ${owner}`
      : word;
  });
  return theirs === question ? question : theirs.replace(forThem, '');
}

const tonight = /^(?:امشب|tonight|(?:ه?ال)?ليل[ةه])$/iu;
/** "از دست قسط یخچال کلافه شدم، چند تا ازش مونده؟": what asks is heard by itself, with no more of the remark than it needs. */
export function withoutRemark({ listener, last }: Talk, typed: string): string {
  const text = withoutAfterthought(typed, last?.meant.meant?.form);
  // "بنزین ۳۰۰ زدم، …" tells something to be written down, and a time or an alert is no remark.
  const isRemark = (said: string) =>
    ![asked, ifSaid, warning].some((one) => one.test(said)) &&
    sumsIn(said).length === 0 &&
    !said.split(/[،,]\s*/u).every(narrows);
  const [remark = '', typedQuestion = ''] =
    [...text.matchAll(/[،,.!؛]\s+/gu)]
      .map(({ 0: end, index }) => [text.slice(0, index), text.slice(index + end.length)] as const)
      // "…, از اول سال؟" asks nothing by itself, while "and last autumn?" does.
      .findLast(([before, behind]) => isRemark(before) && asksSomething(behind) && !narrows(behind)) ?? [];
  const question = withOwner(remark, typedQuestion);
  const { forms: heard, marksFor, goesOn } = hear(question, last?.meant.meant?.form);
  const { form } = heard[0]!;
  const isBack = refersBack(question) || ofIt.test(question);
  // "چک مینا بیستم بیاد، چک مدرسه رو جواب میده؟" counts with what comes first.
  if (!question || isCard(form) || ofNothing.has(form) || (form.endsWith('.covered') && !isBack)) return text;
  const marks = marksFor(form);
  const isNamed = marks.some(({ slot, said }) => naming.includes(slot) && !namesNothing(said));
  const isPlain = isClear(question);
  const isOfThing = isBack && !isNamed && !(isPlain && /^(?:ow|person)/.test(form));
  const nameIn = (clause: string) => {
    const words = clause.split(' ');
    const both = hear(`${clause}، ${question}`);
    const lent = both
      .marksFor(isPlain || isBack ? form : both.forms[0]!.form)
      .filter(({ slot, said }) => naming.includes(slot) && !hasSlot(marks, slot) && clause.includes(said))
      // "امیر میگه ولخرجم، آذر من چقدر خرج کردم؟"
      .filter(({ slot }) => slot !== 'who' || isBack || (isPlain && !form.startsWith('spent.')))
      .flatMap(({ said }) => said.split(' '));
    // "شفت رضا اليوم، قديش لسا بدي منه؟"
    const meant = lent.length > 0 || isNamed || !isBack ? lent : words.filter(personIn);
    // "قسط" of "قسط ماشین", too
    const isOfName = (word: string) =>
      kindsSaid(word).length > 0 ||
      (form.startsWith('cheque') && personIn(word) !== undefined) ||
      (meant.includes(word) && listener.names.strange(word).length === 0);
    const name = meant.length > 0 ? words.filter(isOfName) : [];
    // "My mother asked why we rent, what do we pay for it?"
    const others = isOfThing && name.every(isPerson) ? words.filter((word) => !isPerson(word)) : [];
    const thing = listener.names.firstThing(others.join(' '));
    // "زن‌داداشم چکش برگشت خورد، چه چکی باید پاس کنم؟": the question says "چک" itself.
    const isSaid = name.every((word) => kindsSaid(word).some((kind) => kindsSaid(question).includes(kind)));
    return thing ?? (isSaid ? '' : name.join(' '));
  };
  const isWhole = (isNamed || (isPlain && form.startsWith('earned.'))) && !isBack;
  const name = isWhole ? '' : remark.split(clauseEnds).map(nameIn).findLast(Boolean);
  if (!name && !isNamed && isBack) return goesOn ? question : text;
  // "… تا امروز چقدر شده؟" has no beginning.
  const isTimed = marks.some(({ slot, said }) => slot === 'when' && !/^(?:تا|until|so far)\s/iu.test(said));
  const isOfTime = !isTimed && (goesOn || /^(?:spent\.(?!versus|rate)|earned|saved|due|month)/.test(form));
  const slots = new Slots(listener, []);
  // "I need to show this to Amir tonight, …"
  const isLent = (said: string) =>
    remark.includes(said) && isTime(said) && (form.startsWith('due') || !(slots.aheadIn(said) || tonight.test(said)));
  const times = isOfTime ? [...hear(text).marksFor(form), ...slots.timesIn(remark)] : [];
  const time = times.map(({ said }) => said).find(isLent);
  const short = [time, name, question].filter(Boolean).join('؛ ');
  const own = decide(hear(short).forms);
  // What is unclear by itself may be clear from the remark.
  const isSame = own.length > 1 && own.some((one) => one.form === hear(text).forms[0]!.form);
  return isSame && (!isBack || isClear(text)) ? text : short;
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
      // "گوشیم داره خاموش میشه، …"
      (form !== 'help' || asksSomething(part)) &&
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
  const { forms: heard, marksFor: marksOf } = hear(sum);
  if (money && hasSlot(marksOf(heard[0]!.form), ...naming)) return [sum, money];
  const isAsked = (part: string) => asksSomething(part) && part.includes(' ');
  for (const { 0: cut, index } of text.matchAll(cuts)) {
    const [first, behind] = [text.slice(0, index).trim(), text.slice(index + cut.length).trim()];
    const second = behind.replace(/^(?:و|and)\s+/u, '');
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
