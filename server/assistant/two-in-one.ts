// Where a sentence says more than it asks, or asks two things: "سلام، گوشت گرون شده، امسال چقدر خریدیم؟ به امیر نگیا".

import { percentIn, sells } from './answers/supposed.ts';
import { thatMuch } from './asked-beside.ts';
import { kindsSaid } from './books/held.ts';
import { matterOf } from './books/matters.ts';
import { decide } from './decide.ts';
import { hear, leavesOut } from './ear/hear.ts';
import { hasSlot, naming } from './form.ts';
import { forms } from './forms.ts';
import { isCard } from './going-on.ts';
import { allAsked } from './passed-over.ts';
import { timeBefore } from './referring.ts';
import { isOfQuestion, read, refersBack } from './referring-words.ts';
import { type Outcome, ofNothing, type Talk } from './reply.ts';
import type { Period } from './slots/calendar.ts';
import { sumsIn } from './slots/money.ts';
import type { NamedKind } from './slots/names.ts';
import { comparable, isThing, sameThings } from './slots/same-things.ts';
import { namesNothing, Slots } from './slots/slots.ts';
import { isTime } from './slots/when.ts';
import { asksSomething, speaksOfBoth, speaksOfSpending, tellingWords, warning } from './telling.ts';
import { formsOf } from './words/endings.ts';
import { isGivenName, isRelative, isSelf } from './words/people.ts';
import { spelled } from './words/spelling.ts';

const surelyHeard = 0.8;
const isClear = (text: string): boolean => decide(hear(text).forms).length === 1;
/** What comes behind is asked of that. */
const ifSaid = /^(?:(?:and|so|و|پس)\s)?(?:if|compared|اگ[ره]|نسبت به|در مقایسه|و?لو|و?[إا]ذا|(?:بال)?مقارن[ةه])\s/iu;
const ofIt =
  /\p{L}{2}(?:ش(?:و|ون|ونو)|[یخردب]?مش|نا(?:ه|ها|هم|هن))(?!\p{L})|(?<!\p{L})(?:(?:پول|قرض|بدهی|طلب|مال|برا|به|از|خرج|هزینه\u200c?)ش|خرج(?:م|مون) شد|بدهکار(?:ه| است)|مال (?:ما|خودمون)|ours|(?:that|the) money|تبعنا|مالنا|اونجا|هناك|(?<!(?:is|are|was|were|be|been) )there(?! (?:is|are|was|were))|کی (?:باید )?به کی|who owes who|مين لمين|که \p{L}{2,}یم|(?:when|since) we \p{L}+)(?!\p{L})/iu;

const narrowing =
  /\p{N}|^(?:نه|no|لا|just)[\s،,]|(?<!\p{L})(?:بدون|بجز|به ?جز|غیر|منها|فقط|تنها|حساب نکن|منظور\p{L}*|یعنی|(?:رو|را) (?:می‌?گم|عرض)|همو?ن|only|without|except|not|mean|بس|غير|دون|عدا|يعني|قصدي)(?!\p{L})/iu;

const why =
  /^(?:so (?:that )?(?:i|we)|حتى|و?(?:من که|چون|آخه|اخه|فکر (?:کنم|می)|حس می|به نظر|گمون|شاید|بلکه|because|cause|maybe|perhaps|i (?:think|guess|bet|want|need|wonder|have no|can(?:no|['’])t|do(?:n['’]t| not))|نمی\u200c?دونم|یادم نی|ما (?:[أا]?عرف|[أا]دري|[أا]تذكر)|مدري|و?(?:ل|عل|ع)?(?:شان|مشان)|ل[أا]ن\p{L}*|مشان|يمكن|[أا]ظن|[أا]عتقد|بظن|[أب]?حس))(?!\p{L})/iu;

/** "چند بار رفتم آرایشگاه؟ به امیر نگیا": of what is said behind a question only a time still belongs to it, and of a reason nothing. */
function withoutAfterthought(text: string, before: string | undefined, slots: Slots): string {
  const [, question = '', said = ''] = /^(.+?)[؟?]+\s+([^؟?]+(?:\s[^؟?\s]+){2,})$/u.exec(text) ?? [];
  const isWhy = why.test(said);
  // "It is getting old", "ما عنا وقت"
  const told = said.replace(/(?<=\s)(?:is|are|has|have|do|does|did)(?=\s)|(?<!\p{L})ما(?=\s)/giu, '');
  const isOfIt = narrowing.test(said) || leavesOut(said) || sumsIn(said).length > 0 || asksSomething(told);
  if (question === '' || (isOfIt && !isWhy)) return text;
  const times = isWhy ? [] : said.split(/[،,.!](?:\s+|$)/u).filter(isTime);
  const asked = `${[question, ...times].join('، ')}؟`;
  const { forms: heard, goesOn, marksFor } = hear(asked, before);
  const { said: topic } = marksFor(heard[0]!.form).find(({ slot }) => naming.includes(slot)) ?? {};
  // "خرج قایق چقدر شده؟ بنزین و یخ و اینا": the ice, too. "هندبال چقدر شد؟ کفش و شهریه" are both of that.
  const listed = listedIn(slots, said);
  const isOwn = (one: string) => slots.titles(`${one} ${topic}`).length > 0;
  const isParts = listed.length > 1 && listed.every(isOwn);
  const all = isParts ? listed.map((one) => `${one} ${topic}`) : [topic, ...listed.filter((one) => !isOwn(one))];
  if (topic && listed.length > 0) return asked.replace(topic, all.join(' و '));
  const isWhole = topic !== undefined && slots.timesIn(said).length === 0;
  return heard[0]!.form !== 'talk' && (isWhy || goesOn || isWhole || isClear(asked)) ? asked : text;
}

/** "۶۰ تومن دادم واسه یه نون، باورت می‌شه؟": what was told stays told, whatever is asked of it that no book answers. */
function withoutTag(text: string): string {
  const [, told = '', said = ''] = /^(.+)[،,.!؛]\s+([^،,.!؛]+)[؟?]+\s*$/u.exec(text) ?? [];
  const { forms: heard, marksFor } = hear(told);
  const [[first], [next]] = [heard, hear(said).forms];
  const isTold = isCard(first!.form) && first!.share > surelyHeard && hasSlot(marksFor(first!.form), 'amount', 'each');
  return isTold && !saying.test(told) && (ofNothing.has(next!.form) || next!.share < surelyHeard) ? told : text;
}

/** "بدون اجاره، …", "from my card, …" */
const narrows = (text: string): boolean =>
  (isTime(text) && /^(?!and |و(?: |ال))\S+(?:\s\S+){0,2}$/iu.test(text)) ||
  leavesOut(text) ||
  /^(?:از|با|from|with|by|on|من|على)\s\S+(?:\s\S+)?$/iu.test(text);

const asked =
  /[؟?\p{N}]|(?<!\p{L})(?:چه\s|plus\s|(?:رو|را) می\u200c?گم|چقد|چند(?!\s\p{L}+ه\s)|کدوم|(?:how|what|who|which|و?كم|منو|مين)(?!\p{L}))/iu;
const atThatTime = /(?<!\p{L})(?:then|at (?:the|that) time|[اآ]ون (?:موقع|وقت|زمان)|وقتها|ساعتها)(?!\p{L})/iu;
/** "دکتر پارسا گفت …", "امیر غر می‌زد که …" */
const saying =
  /\s(?:می\u200c?(?:گ(?:[هن]|فت\p{L}*)|پرسه)|گفته?|که|says?|said|thinks?|that|asked|want(?:s|ing)|(?:say|complain|ask)ing|[يتب]{1,2}[قگ]ول\p{L}*|[قگ]ال\p{L}*|إن\p{L}*)(?=\s)/iu;
const clauseEnds = /[،,.!؛]\s+|\s(?:و\s|and\s|but\s|ولی\s|بس\s|و(?=ما\s))/giu;

/** "امیر" of "تولد امیره" */
const personIn = (word: string) =>
  formsOf(spelled(word.toLowerCase().replace(/['’]s$/u, ''))).find((form) => isGivenName(form) || isRelative(form));
const isPerson = (word: string) => isOfQuestion(word.toLowerCase()) || personIn(word.split('-')[0]!) !== undefined;
const forThem = /\s(?:(?:برا|واس)ش|for (?:him|her)|[إا]?ل(?:ه|ها|و))(?=[\s؟?]|$)/iu;
const owned = /(?:(?<!\p{L})(his|her|its|their)\s)?([\p{L}\u200c]+)( خودش)?/giu;
/** "تولد امیره، پارسال کادوش چند شد؟": whose it is was said before. */
function withOwner(slots: Slots, { basis, names }: Talk['listener'], remark: string, question: string): string {
  const words = remark.split(' ');
  // "حساب رها" tells of whom nobody else has heard.
  const isAccount = (said: string) => slots.named(said, 'account').length === 1;
  const at = words.findLastIndex((word) => personIn(word) ?? (!namesNothing(word) && !isSelf(word) && isAccount(word)));
  const owner = personIn(words[at] ?? '') ?? words[at];
  // "تولد هستی نزدیکه، پارسال چقدر خرجش کردیم؟"
  const before = [words[at - 1] ?? ''].filter((word) => isThing(word) && !question.includes(word));
  // "موتورم صدا می‌ده، کی روغنش رو عوض کردم؟"
  const things = tellingWords(remark).flatMap(formsOf);
  const matter = things.find((one) => matterOf(basis, [one])?.isMatter);
  const owners = owner ? formsOf(owner).flatMap((one) => [[...before, one].join(' '), one]) : [];
  if (question.split(' ').some(personIn)) return question;
  const isOf = (thing: string, one: string) =>
    one !== thing && (one === matter || names.titles(`${thing} ${one}`).length > 0 || isAccount(`${thing} ${one}`));
  const ofWhom = (thing: string) =>
    (isThing(thing) || read(thing).has('account')) && !kindsSaid(thing)[0]
      ? [...owners, matter ?? thing, ...things].find((one) => isOf(thing, one))
      : undefined;
  const theirs = question.replace(/(?<=\s)s?he(?=\s)/iu, owner ?? '$&').replace(owned, (typed, his, word, own) => {
    // "دارو" ends in no "و", and "ورزش" in no "his".
    const isWhole = his || own || sameThings.has(comparable(word));
    const thing: string = isWhole ? word : word.replace(/\u200c?ش(?:و|ون)?$|(?<=\p{L}{3})(?:ها|[هو])$/u, '');
    if (his && owner && !tellingWords(thing)[0]) return `${owner} ${thing}`;
    const of = ofWhom(thing) ?? (his && isThing(thing) ? owner : undefined);
    if (!of || (thing === typed && !forThem.test(question))) return typed;
    return his ? `${of}’s ${thing}` : `${thing.replace(/(?<=[او])$/u, 'ی')} ${of}`;
  });
  return theirs === question ? question : theirs.replace(forThem, '');
}

/** "I was sure we had paid it. Did we?" */
const tag =
  /[،,.!]\s+(?:(?:did|have|had|is|was|are|do|does)(?:n['’]t)? (?:we|i|he|she|they|it)|right|درسته|مگه نه|نه|آره|صح|مش كده|مو هيك)\s*[؟?]+(?=\s|$)/giu;
const isPaidFor = (slots: Slots, word: string) => isThing(word) || slots.titles(word).length > 0;
/** "غذا و خاک گربه", "یخ رو هم حساب کن": all things of which it speaks, where it says nothing else. */
function listedIn(slots: Slots, said: string): readonly string[] {
  const things = tellingWords(said).filter((word) => !isOfQuestion(word));
  return things.every((one) => !isPerson(one) && isPaidFor(slots, one)) ? things : [];
}

const opening = /(?<=\s)(?:how|what|when|where|و?كم|متى|قديش|ش[كگ]د)\s/iu;
/** "من يوم ما رجعنا من حلب" is a time. */
const sinceThen = /^(?:من (?:يوم|وقت)|از (?:روز|وقت|موقع)ی|since)(?!\p{L})/iu;
/** "بچه‌ها خوابن و من خسته‌م این ماه چقدر خرج کردیم": typed as one, though the first half has nothing to do with money. */
function withComma(typed: string, slots: Slots): string {
  const text = typed.replace(tag, ({ length }, at: number) => (at + length < typed.length ? '،' : '؟'));
  const isStory = (said: string) =>
    !sinceThen.test(said) &&
    ![said, said.split(' ').slice(-2).join(' ')].some((one) => slots.isWritten(one)) &&
    /(?:\S+\s){3}(?!(?:تو|توی|در|از|طی|in|on|for|from|since|في|من)$)\S+$/iu.test(said) &&
    /^t(?:alk|\.nothing)$/.test(hear(said).forms[0]!.form);
  const begins = [text.search(opening), ...slots.timesIn(text).map(({ said }) => text.lastIndexOf(said))];
  const at = begins.find((one) => one > 0 && !/[،,.!؛؟?]\s/u.test(text) && isStory(text.slice(0, one).trim()));
  return at ? `${text.slice(0, at).trim()}، ${text.slice(at)}` : text;
}

/** What such questions are asked of. */
const askedOf: Readonly<Record<string, readonly NamedKind[]>> = {
  asset: ['belonging', 'asset'],
  cheque: ['cheque'],
  goal: ['goal'],
  loan: ['plan'],
  owed: ['person'],
  owing: ['person'],
};
/** "مبل‌فروشی زنگ زد، چکش …": whose name is among the words, a thing sooner than a person. */
function recordIn(slots: Slots, words: readonly string[], kinds: readonly NamedKind[]): string {
  const isOne = (said: string) => !namesNothing(said) && slots.named(said, ...kinds).length > 0;
  const own = words.filter((word) => !isOfQuestion(word.toLowerCase()) && isOne(word));
  const things = own.filter((word) => !isPerson(word));
  return [own.join(' '), things.join(' '), things[0] ?? '', own.at(-1) ?? ''].find(isOne) ?? '';
}

/** "از دست قسط یخچال کلافه شدم، چند تا ازش مونده؟": what asks is heard by itself, with no more of the remark than it needs. */
export function withoutRemark({ listener, last }: Talk, typed: string): string {
  const { names } = listener;
  const slots = new Slots(listener, []);
  const text = withComma(withoutAfterthought(withoutTag(typed), last?.meant.meant?.form, slots), slots);
  const pastIn = (said: string) => slots.timesIn(said).find((one) => !slots.aheadIn(one.said))?.said ?? '';
  // "بنزین ۳۰۰ زدم، …" tells something to be written down, and a time or an alert is no remark.
  const isRemark = (said: string, behind: string, end: string) =>
    // "…, which made me laugh." ended as no question does.
    ![/[،,]/u.test(end) ? asked : /[؟?]/u, warning].some((one) => one.test(said)) &&
    !said.split(clauseEnds).some((clause) => ifSaid.test(clause)) &&
    (sumsIn(said).length === 0 || saying.test(said)) &&
    // "آذر بدون اجاره، قسط، …"
    !said.split(/[،,]\s*/u).every((clause) => narrows(clause) || !clause.includes(' ')) &&
    // "He came once before, what did he take then?"
    !(last && timeBefore(said.replace(pastIn(said), ''))) &&
    // "…, از اول سال؟" asks nothing by itself, while "and last autumn?" does.
    asksSomething(behind) &&
    !narrows(behind) &&
    // "خرج قایق، یخ و طعمه …"
    !(/^\S+ (?:و|and) /u.test(behind) && listedIn(slots, `${said} ${behind.split(' ', 3).join(' ')}`)[0]);
  const [remark = '', typedQuestion = ''] =
    [...text.matchAll(/[،,.!؛]\s+/gu)]
      .map(({ 0: end, index }) => [text.slice(0, index), text.slice(index + end.length), end] as const)
      .findLast((parts) => isRemark(...parts)) ?? [];
  const question = withOwner(slots, listener, remark, typedQuestion);
  const { forms: heard, marksFor, goesOn } = hear(question, last?.meant.meant?.form);
  const { form } = heard[0]!;
  const isBack = refersBack(question) || ofIt.test(question);
  // "چک مینا بیستم بیاد، چک مدرسه رو جواب میده؟" counts with what comes first.
  const isReckoned =
    (form.endsWith('.covered') && !isBack) ||
    percentIn(remark) !== undefined ||
    (/^(?:plan|balance)\./.test(form) && (sumsIn(remark).length > 0 || thatMuch.test(question)));
  if (!question || isCard(form) || ofNothing.has(form) || isReckoned) return text;
  // The ear passes over "دوا درمون بابا", which is asked for all the same.
  const marks = allAsked(listener, question, { form, marks: marksFor(form) }, false);
  const isNamed = marks.some(({ slot, said }) => naming.includes(slot) && !namesNothing(said) && !isOfQuestion(said));
  // "In Mehr my parents were here, how much was it then?"
  if (last && !isNamed && atThatTime.test(question) && pastIn(remark)) return `${pastIn(remark)}؟`;
  // "What was our dearest purchase?" lacks nothing, while "how much did we pay?" does.
  const isComplete =
    speaksOfSpending(question) || (/^(?:due|earned|spent\.(?:largest|top))/.test(form) && isClear(question));
  const isWhole = (isNamed || isComplete) && !isBack;
  const kinds = decide(heard).flatMap((one) => askedOf[one.form.split('.')[0]!] ?? []);
  const record = isWhole ? '' : recordIn(slots, remark.split(/[\s،,.!؛]+/u), kinds);
  const isOfThing =
    !isNamed &&
    !record &&
    kindsSaid(remark)[0] !== 'cheque' &&
    decide(heard).some((one) => /^(?:spent|thing)\./.test(one.form));
  const nameIn = (clause: string): string => {
    const words = clause.split(' ');
    const lent = hear(`${clause}، ${question}`)
      .marksFor(form)
      .filter((one) => naming.includes(one.slot) && !hasSlot(marks, one.slot) && clause.includes(one.said))
      // "امیر میگه ولخرجم، آذر من چقدر خرج کردم؟"
      .filter(({ slot }) => slot !== 'who' || isBack || form.endsWith('.one'))
      .flatMap((one) => one.said.split(' '));
    // "شفت رضا اليوم، قديش لسا بدي منه؟"
    const meant = lent.length > 0 || isNamed || !isBack ? lent : words.filter(personIn);
    // "Kamran keeps joking. Do I still owe him?": that he is in no book is told.
    const isOfPerson = /^ow(?:ed|ing)\.(?!all)/.test(form);
    // "قسط" of "قسط ماشین", too
    const isOfName = (word: string) =>
      kindsSaid(word).length > 0 ||
      (meant.includes(word) && (names.strange(word).length === 0 || isOfPerson || isThing(meant.join(' '))));
    return meant.length > 0 ? words.filter(isOfName).join(' ') : '';
  };
  // "The kids begged for ice cream": nobody paid for them.
  const isSomebody = (word: string) => isPerson(word) || slots.isCalled('بچه', word);
  const isPaid = (name: string) => names.titles(name).length > 0 && !name.split(' ').every(isSomebody);
  const thingsIn = (text: string): readonly string[] => {
    const thing = isOfThing && (names.firstThing(text) ?? names.firstThing(text, true));
    if (!thing) return [];
    const [before = '', ...rest] = text.split(thing);
    const behind = rest.join(thing);
    // "تولد امیر", "هستي عيد ميلادها"
    const named = /\p{L}{3}(?:ش|ها?)$/u.test(thing) ? before.split(' ').findLast(personIn) : undefined;
    const owner = named ?? behind.trim().split(' ', 1)[0]!;
    return [...(personIn(owner) ? [`${thing} ${owner}`] : []), thing, ...thingsIn(behind)].filter(isPaid);
  };
  // What somebody says is spoken of, and they themselves only where that names nothing.
  const all = isWhole ? [] : remark.split(clauseEnds);
  const parts = isOfThing ? all.reverse().map((clause) => clause.split(saying)) : all.map((clause) => [clause]);
  const clauses = [...parts.map((part) => part.at(-1)!), ...parts.flatMap((part) => part.slice(0, -1))];
  // "We sold some gold, how much did we get?" is asked of the sale.
  const sale = record && form.startsWith('asset.') ? [sells.exec(remark)?.[0] ?? '', record].join(' ').trim() : record;
  const found = [sale, ...clauses.flatMap((clause) => [nameIn(clause.trim()), ...thingsIn(clause)])].filter(
    // "My mother thinks we eat out too much"
    (name) => name && !(isOfThing && name.split(' ').every(isSomebody)),
  );
  // "We went to Mashhad, and the hotel was awful": what was paid has both names.
  const both = (one: string, other: string) =>
    one.includes(other) ? one : ([other, `${one} ${other}`].find((all) => all.includes(one) && isPaid(all)) ?? one);
  // "رفتم کارواش و ماشین بارون خورد": «کارواش» was paid for, and the car is only in other titles.
  const isTitle = (name: string) => names.titles(name).some((one) => one.split(' ').length === name.split(' ').length);
  const thing = isOfThing && [found.filter(isTitle), found, isBack ? tellingWords(remark) : []].flat().find(isPaid);
  const paid = thing && thingsIn(remark).reduce(both, thing);
  const name = paid || found[0];
  if (!name && !isNamed && isBack) return goesOn ? question : text;
  const isPaidThen = form.startsWith('thing.') && decide(heard).some((one) => one.form.startsWith('spent.'));
  // "… تا امروز چقدر شده؟" has no beginning.
  const isOfTime =
    slots.timesIn(question).every(({ said }) => /^(?:تا (?=[اح])|until (?:now|today)|so far)/iu.test(said)) &&
    (goesOn || isPaidThen || /^(?:spent\.(?!versus|rate)|earned\.(?!when)|saved|due|month)/.test(form));
  // "I need to show this to Amir tonight, …"
  const isLent = (said: string, { kind, to }: Period) =>
    isPaidThen ? /^(?:day|month)$/.test(kind) && +to <= listener.now : form.startsWith('due') || !slots.aheadIn(said);
  const time = isOfTime ? slots.timesIn(remark).find(({ said, period }) => isLent(said, period))?.said : undefined;
  // "How much was it?", "چقدر بهش بدهکارم"
  const named = paid
    ? question.replace(/(?<=\s)(?:it|that)(?=[\s?]|$)/iu, `the ${paid}`)
    : question.replace(/(?<!\p{L})(به|از)ش(?!\p{L})/u, `$1 ${name || '$&'}`);
  const short = [time, named === question && name, named].filter(Boolean).join('؛ ');
  const own = decide(hear(short).forms);
  // What is unclear by itself may be clear from the remark.
  const isSame = !paid && own.length > 1 && own.some((one) => one.form === hear(text).forms[0]!.form);
  return isSame && ((!isBack && !isWhole) || (!/^(?:spent|thing)/.test(form) && isClear(text))) ? text : short;
}

const cuts = /[؟?،,]|\sو(?:\s|(?=(?:كم|متى|شو|شنو|شوكت|شكد|وين|مين)\s))|\sand\s/gu;
/** "پول گوشت و مرغمون چقدر شد" is one question, and so is "who owes us and is late?" */
const topicOf = (form: string) =>
  /^(?:spent|thing)\./.test(form) ? 'paid' : forms.get(form === 'due.late' ? 'owed.all' : form)?.group;

export function together(first: Outcome, second: Outcome): Outcome | undefined {
  const [one, other] = [first.answer, second.answer];
  // "Is it possible?" is no second question, what nobody knows no answer, and "آني لو أمير" no question of its own.
  if (!one?.facts || !other?.facts || one.ask || other.ask || one.stranger || other.stranger) return;
  const others = (other.links ?? []).filter(({ route }) => !one.links?.some((link) => link.route === route));
  // "60% less" was told with its sum.
  const isVerdict = one.facts.yes !== undefined && other.facts.yes === undefined;
  const isWithin = !isVerdict && one.facts.rials !== undefined && one.facts.rials === other.facts.rials;
  const text = isWithin ? other.text : `${one.text}\n\n${other.text}`;
  // What only reckons with the first is no question of its own.
  const own = other.isReckoned ? first : second;
  return { ...own, answer: { ...one, ...own.answer, text, links: [...(one.links ?? []), ...others] } };
}

const inMoney = /(?<!\p{L})(?:in |به |بال)(?:dollars?|euros?|دلار|یورو|دولار|يورو)(?!\p{L})/iu;

/** "How much was the washer repair, and have we had it fixed before?", "چقدر خرج کردم و قسط بعدیم کیه؟": two questions. */
export function askedOn(text: string, slots: Slots): readonly [first: string, second: string] | undefined {
  if (ifSaid.test(text) || speaksOfBoth(text)) return;
  const [money = ''] = inMoney.exec(text) ?? [];
  const sum = text.replace(money, '').trim();
  // "How much do we have in dollars?" asks which of them we own.
  const { forms: heard, marksFor: marksOf } = hear(sum);
  if (money && hasSlot(marksOf(heard[0]!.form), ...naming)) return [sum, money];
  const whole = hear(text);
  const said = whole.marksFor(whole.forms[0]!.form);
  // "بدون اجاره و قبض‌ها" leaves out both, and two are compared.
  const isOne = thatMuch.test(text) || hasSlot(said, 'without', 'what2', 'who2');
  for (const { 0: cut, index } of text.matchAll(cuts)) {
    const [first, behind] = [text.slice(0, index).trim(), text.slice(index + cut.length).trim()];
    const second = behind.replace(/^(?:و|and)\s+/u, '');
    // "پول تاکسی و اسنپ" is one question.
    const isInList = [first.split(' ').at(-1)!, second.split(' ', 1)[0]!].every((word) => listedIn(slots, word)[0]);
    if (!first.includes(' ') || !second.includes(' ') || isInList) continue;
    const [own] = hear(first).forms;
    const { goesOn, forms: next, marksFor } = hear(second, own!.form);
    const [then] = next;
    if (isCard(own!.form) || isCard(then!.form) || own!.share <= surelyHeard) continue;
    const isSame = then!.form === 'same' || then!.form === own!.form;
    const isSure = then!.share > surelyHeard - (isSame ? 0.1 : 0);
    // "How much did I spend, and how much did Amir?" is asked of another, while a new question names nothing.
    const isNamed = hasSlot(marksFor(then!.form), ...naming);
    if (isSure && goesOn && isNamed === isSame && asksSomething(first) && asksSomething(second)) return [first, second];
    const topics = [own!, then!].map(({ form }) => topicOf(form));
    const isCut = said.some((one) => !first.includes(one.said) && !second.includes(one.said));
    if (isSure && !isOne && !isCut && topics.every(Boolean) && topics[0] !== topics[1]) return [first, second];
  }
}
