// What a household calls its things, found again by the words of a mark: whole words in any of three languages, with their
// endings, as they sound in another alphabet, and with a slip.
import { bankNames } from '#core/model/bank-names.ts';
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { givenName, recordedName } from '#core/model/given-names.ts';
import { memberOf } from '#core/model/json.ts';
import { appLanguages, type TextTriple } from '#core/model/language.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Property } from '#core/model/records/property.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { Talab } from '#core/model/records/talab.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { assets } from '#server/features/market/assets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { otherNames } from '../books/members.ts';
import { wordOf } from '../ear/latin.ts';
import { isSlipOf, lacksLetterOf } from '../likeness.ts';
import { isOfQuestion } from '../referring-words.ts';
import { heardAs, isLatin, soundsOf } from '../words/consonants.ts';
import { formsOf } from '../words/endings.ts';
import { keeping } from '../words/keeping.ts';
import { numberAt } from '../words/numbers.ts';
import { isGivenName } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';
import { comparable, phraseKey, sameThings, withoutVerbs } from './same-things.ts';

export type NamedKind =
  | ('category' | 'account' | 'plan' | 'goal' | 'person' | 'asset')
  | ('belonging' | 'cheque' | 'reminder' | 'rule' | 'transaction');

export interface Named {
  readonly kind: NamedKind;
  readonly id: string;
  readonly name: string;
}

interface Entry extends Named {
  /** As they are compared. */
  readonly words: readonly string[];
}

const listed = (words: string): ReadonlySet<string> => new Set(words.trim().split(/\s+/).map(comparable));

/** What things are called beside their name. */
const beside = listed(`
  خرج هزینه پول خرید قیمت نرخ مظنه سعر قيمة ارزش price value worth ماهانه ماهیانه سالانه سالیانه monthly گرم قبض حساب کارت بانک وام قسط اقساط چک هدف بودجه قرض بدهی طلب حقوق
  سفر مسافرت trip سفرة رحلة و رو را ی از به در تو توی برای مال the my our your s of for to in at account card bank loan cheque goal budget money
  bag sack loaf kilo bottle carton packet کیسه گونی بسته کیلو كيس shop store فروشی instalment instalments installment installments payment payments
  با with مع هاي هذه هذا هاد ديال تاع متاع بتاع بتاعة في بطاقة كارت كرت بنك مصرف مصروف شيك شك چيك صك محل متجر قرض قسط فلوس مال حساب ميزانية هدف`);

/** Words for all that comes, goes or is owned, for whoever pays, and "at home". */
const ofAll = listed(`درآمد پس‌انداز ملک خانه خونه ماهی income spending savings home house دخل توفير ادخار بيت دار
  مشتری مشتریا customer customers client clients زبون زبونة زباين`);

const aliases: Readonly<Record<string, readonly string[]>> = {
  gold_18k: ['طلا', 'طلای ۱۸', 'طلای هجده عیار', 'طلای آبشده', 'ذهب'],
  coin_emami: ['سکه', 'سکه تمام', 'سکه امامی', 'سکه طلا', 'سکه طلا امامی', 'full emami gold coin'],
  coin_half: ['نیم سکه', 'سکه نیم', 'half coin', 'gold half coin', 'نص سكة', 'نص سکه طلا', 'نصف سکه طلا'],
  coin_quarter: ['ربع سکه', 'سکه ربع', 'quarter coin', 'gold quarter coin', 'ربع سکه طلا'],
  usd_market: ['دلار'],
  usdt_nobitex: ['تتر', 'tether'],
  apartment: ['خانه', 'آپارتمان', 'ملک'],
  villa: ['خانه', 'ویلا', 'ملک'],
  land: ['زمین', 'ملک'],
  other: ['ملک'],
  'خوراک خانه': ['خوراک', 'خورد', 'شکم', 'مواد غذایی', 'خرید خانه', 'food shop'],
  'بیرون‌بر و رستوران': ['غذای بیرون', 'ناهار بیرون', 'شام بیرون', 'فست فود', 'eating out'],
  رفت‌وآمد: ['رفت و آمد', 'حمل و نقل', 'کرایه'],
  اجاره: ['کرایه صاحبخانه', 'اجاره صاحبخانه'],
  دارو: ['داروخانه'],
  'خرج خانه': ['housekeeping', 'household'],
  'کار آزاد': ['freelance', 'freelancing', 'پروژه'],
  'وسایل خانه': ['لوازم خانگی', 'household items', 'أغراض المنزل'],
  'آرایش و بهداشت': ['لوازم آرایشی', 'زیبایی', 'beauty', 'hygiene', 'toiletries', 'تجميل'],
  'سود بانکی': ['سود بانک', 'سود پول', 'سود حساب', 'سود سپرده', 'interest'],
};

/** "میوه‌فروشی" is paid for fruit. */
const withShops = (text: string) => text.replace(/(?<=\p{L}{2})\u200c?(?=فروشی)/gu, ' ');
/** What is written down piece by piece, by the word for all of it. */
const groups: ReadonlyMap<string, readonly string[]> = new Map(
  [
    ['لبنیات dairy البان', 'شیر ماست پنیر کره دوغ خامه کشک'],
    ['تنقلات snacks', 'چیپس پفک آجیل شکلات بیسکویت تخمه'],
    ['آرایشگاه آرایشگری', 'شینیون کوتاهی مو colouring میکاپ ناخن'],
    // What a driver makes by driving is written down as the taxi's.
    ['رانندگی driving مسافرکشی سواقة سياقة', 'تاکسی'],
    ['تدریس teaching tutoring تدريس', 'کلاس درس شاگرد lessons pupil'],
    // Who says "colour" speaks of hair, or of paint.
    ['colouring', 'رنگ'],
    // Who cuts no hair goes to have it cut.
    ['کوتاهی', 'آرایشگاه'],
    ['گربه سگ cat dog قطة كلب', 'دامپزشک عقیمسازی spayed neutered'],
    ['باغ', 'باغبان نهال کود بذر هرس gardener greenhouse compost seedlings seeds canes tree مزارع شتلات سماد'],
  ].flatMap(([called = '', parts = '']) =>
    called.split(' ').map((one) => [comparable(one), comparedWords(parts)] as const),
  ),
);

const mostAssets = 60;

function* namesIn(basis: Basis, speaker: string): Iterable<Named & { readonly called: readonly string[] }> {
  const { categories, recordsOf } = basis;
  const alsoCalled = otherNames(basis, speaker);
  for (const { id, name, parentId } of categories.values()) {
    const recorded = recordedName('transaction-category', name);
    const above = categories.get(parentId ?? '')?.name;
    const given = appLanguages.map((language) => givenName('transaction-category', recorded, language));
    // "تعمیرات خانه" are the repairs among what the home costs.
    const isOwn = above !== undefined && !above.includes(' ');
    const called = [name, ...given, ...(aliases[recorded] ?? []), ...(isOwn ? [`${name} ${above}`] : [])];
    yield { kind: 'category', id, name, called };
  }
  for (const { id, name, bank } of recordsOf('hesab-banki', HesabBanki)) {
    const [persian = ''] = memberOf<TextTriple>(bankNames, bank) ?? [];
    // "پس‌انداز پاسارگاد" is one account.
    const called = [
      name,
      recordedName('hesab-banki', name),
      ...(aliases[name] ?? []),
      persian,
      ...(persian ? [`${name} ${persian}`] : []),
      ...(alsoCalled.get(id) ?? []),
    ];
    yield { kind: 'account', id, name, called };
  }
  const entryOf = (kind: NamedKind, id: string, name?: string | null, ...also: readonly string[]) =>
    name ? [{ kind, id, name, called: [name, ...also] }] : [];
  for (const { id, title } of recordsOf('aghsat', Aghsat)) yield* entryOf('plan', id, title);
  for (const { id, onvan } of recordsOf('hadaf', Hadaf)) yield* entryOf('goal', id, onvan);
  for (const { id, title } of recordsOf('recurring-transaction', RecurringTransaction))
    yield* entryOf('rule', id, title);
  for (const { id, title, active, doneAt } of recordsOf('reminder', Reminder))
    yield* entryOf('reminder', id, active && !doneAt ? title : '');
  for (const { id, name } of recordsOf('daraei-type', AssetType)) yield* entryOf('belonging', id, name);
  for (const { mokhatab } of recordsOf('talab', Talab))
    if (mokhatab) yield* entryOf('person', mokhatab.id, contactName(mokhatab));
  for (const { id, tarafHesabName, shomareChek } of recordsOf('chek', Chek))
    yield* entryOf('cheque', id, tarafHesabName || shomareChek, shomareChek ?? '');
  const properties = recordsOf('property', Property);
  for (const { id, title, propertyType } of properties) {
    // "زمین" is what is called so, and no garden.
    const isFree = (kind: string) => !properties.some((other) => other.id !== id && other.title?.includes(kind));
    const kinds = (aliases[propertyType] ?? []).filter(isFree);
    // "خونه فردیس" is the flat there.
    const [, ...where] = (title ?? '').split(' ');
    const placed = kinds.map((kind) => [kind, ...where].join(' '));
    const name = title || propertyType;
    yield { kind: 'belonging', id, name, called: [name, ...kinds, ...placed] };
  }
  for (const { id, code, name } of assets.slice(0, mostAssets)) {
    const traded = appLanguages.map((language) => tradedName(name, language));
    yield { kind: 'asset', id, name, called: [...traded, ...(aliases[code] ?? [])] };
  }
}

/** "داروی", "قبض‌ها" and "ماشین" as they are compared. */
function comparedWords(text: string): readonly string[] {
  const words = comparable(withShops(text)).split(' ').filter(Boolean);
  const found: string[] = [];
  for (let at = 0; at < words.length; ) {
    // "تخم مرغ" is «تخم‌مرغ», and no chicken.
    const oneOf = (from: number, many: number) => {
      const said = words.slice(from, from + many);
      // "آرد و شکر" speaks of no اردو.
      return [phraseKey(said), said.join(said.includes('و') ? ' ' : '')].find((one) => sameThings.has(one));
    };
    // A washing machine is no car, nor is one that was repaired.
    const length =
      [3, 2].find((many) => oneOf(at, many) && (at + many >= words.length || !oneOf(at + many - 1, 2))) ?? 1;
    const word = oneOf(at, length) ?? phraseKey(words.slice(at, at + 1));
    // "بيت بالنجف", "strings"
    const bare = word.replace(/^بال(?=\p{L}{3})|(?<=..)ها(?:ی)?$|(?<=[اوه])ی$|(?<=[a-z]{3}[^su\W])s$/gu, '');
    // "نوزادان", "اسنپ مادرم"
    const own = word.replace(/(?<=.{4})ان$|(?<=.{3})م$/, '');
    // "مهمون‌خونه" is «مهمان‌خانه».
    const plain = bare.length > 3 ? bare.replace(/(?<=.)ون/g, 'ان') : bare;
    found.push(
      ...([word, bare, own].map((form) => sameThings.get(form)).find(Boolean) ?? [isGivenName(word) ? word : plain]),
    );
    at += length;
  }
  return found;
}

const common = <T>(one: ReadonlySet<T>, other: ReadonlySet<T>): ReadonlySet<T> =>
  new Set([...one].filter((each) => other.has(each)));

/** One thing that was said, and all words of the household that may mean it. */
interface Said {
  readonly word: string;
  readonly meant: readonly string[];
  readonly isBeside: boolean;
}

/** Before a name only: who says "دکتر" alone speaks of a bill. */
const titled = listed('آقا آقای خانم خانوم دکتر مهندس حاج حاجی مش mr mrs السيد');
/** "The trip fund" is what is put aside for the trip. */
const fund = /(?<=\p{L}\s+)(?:fund|pot|jar)(?!\p{L})|(?<!\p{L})(?:صندوق|قلک|حصالة)\s+(?=\p{L})/giu;
const ofPeople: readonly NamedKind[] = ['person', 'cheque', 'account', 'plan'];
const longestPhrase = 3;
const child = comparedWords('بچه')[0]!;
const pets = comparedWords('گربه سگ cat dog قطة كلب');
const ofPets = groups.get(pets[0]!)!;
const leastOfOwner = 3;

export class Names {
  readonly #byWord = new Map<string, Entry[]>();
  readonly #titles: readonly string[];
  readonly #titlesByWord = new Map<string, Set<number>>();
  readonly #bySound: ReadonlyMap<string, readonly string[]>;

  constructor(names: Iterable<Named & { readonly called: readonly string[] }>, titles: readonly string[]) {
    this.#titles = titles;
    for (const { called, ...named } of names)
      for (const one of new Set(called)) {
        const entry: Entry = { ...named, words: comparedWords(one) };
        for (const word of new Set(entry.words)) this.#byWord.set(word, [...(this.#byWord.get(word) ?? []), entry]);
      }
    // "بطاطا وبصل", "مساعدة لأمي"
    for (const [at, written] of titles.entries()) {
      // "بلیت برای دکتر منصور" was for no doctor's bill.
      const title = written.replace(/(?<= )دکتر (\p{L}+)/u, (all, name) => (isGivenName(name) ? name : all));
      for (const word of [title, ...(title.match(/(?<= [ول])\p{L}{3,}/gu) ?? [])].flatMap(comparedWords))
        this.#titlesByWord.set(word, (this.#titlesByWord.get(word) ?? new Set()).add(at));
    }
    this.#nameOwners();
    this.#nameChildren();
    this.#namePets();
    // Names of categories in other languages were written by nobody, and sound like anything.
    const own = [...this.#byWord].filter(([word, all]) =>
      all.some(({ kind, name }) => kind !== 'category' || comparedWords(name).includes(word)),
    );
    const words = new Set([...own.map(([word]) => word), ...this.#titlesByWord.keys()]);
    const heard = [...words].filter((word) => word.length > 2);
    this.#bySound = Map.groupBy(heard, (word) => `${isLatin(word)} ${soundsOf(word)}`);
  }

  /** "تعویض روغن موتور" is the motorbike's, where more ends so, whatever that oil is called by everybody. */
  #nameOwners(): void {
    const last = Map.groupBy(this.#titles.keys(), (at) => comparable(this.#titles[at]!).split(' ').at(-1)!);
    for (const [word, titles] of last)
      if (titles.length >= leastOfOwner) for (const at of titles) this.#titlesByWord.get(word)?.add(at);
  }

  /** "بچه‌ها" are those for whom much is paid, who have neither an account nor a debt. */
  #nameChildren(): void {
    const isChild = ([word, titles]: readonly [string, ReadonlySet<number>]) =>
      titles.size >= leastOfOwner &&
      isGivenName(word) &&
      !this.#byWord.get(word)?.some(({ kind }) => kind === 'account' || kind === 'person');
    const theirs = [...this.#titlesByWord].filter(isChild).flatMap(([, titles]) => [...titles]);
    const all = new Set([...(this.#titlesByWord.get(child) ?? []), ...theirs]);
    if (all.size > 0) this.#titlesByWord.set(child, all);
  }

  /** "فندق" is the cat, where the vet was paid for it, and "Biscuit" has all that is bought for cats. */
  #namePets(): void {
    const titlesOf = (words: readonly string[]) => words.flatMap((word) => [...(this.#titlesByWord.get(word) ?? [])]);
    const kept = pets.filter((word) => this.#titlesByWord.has(word));
    const theirs = new Set(titlesOf([...kept, ...ofPets]));
    // "Cat food" names nobody.
    const last = this.#titles.map((title) => / (?:\p{Lu}\p{L}+|[آ-ی]+)$/u.exec(title)?.[0] ?? '');
    const isTheirs = (word: string) => titlesOf([word]).length > 1 && titlesOf([word]).some((at) => theirs.has(at));
    const names = theirs.size > 0 ? [...new Set(last)].flatMap(comparedWords).filter(isTheirs) : [];
    // What is bought for the dog is not the cat's.
    if (names.length === 0 || kept.length > 1) return;
    const all = new Set([...theirs, ...titlesOf(names)]);
    for (const word of [...names, ...(kept.length > 0 ? kept : pets)]) this.#titlesByWord.set(word, all);
  }

  /** The word itself, or else what is written down of it. */
  #partsOf(word: string): readonly string[] {
    return [word, ...(groups.get(word) ?? [])].filter((one) => this.#byWord.has(one) || this.#titlesByWord.has(one));
  }

  #has = (word: string): boolean => this.#partsOf(word).length > 0;

  /** Without its endings, where the household has the word then; "رضایی" is another than رضا, and "علينا" no علي. */
  #formOf(word: string, least = 1): readonly string[] | undefined {
    // "شیرین" has bought no شیر.
    return (isGivenName(word) ? [word] : formsOf(word))
      .filter((form) => form === word || (form.length >= least && !(/(?:ی|نا)$/.test(word) && isGivenName(form))))
      .map((form) => sameThings.get(phraseKey([form])) ?? [form])
      .map((all) => (all.length === 1 ? this.#partsOf(all[0]!) : []))
      .find((parts) => parts.length > 0);
  }

  /** How the household itself writes the word. */
  readonly #meantBy = keeping((word): readonly string[] => {
    // "لنرجس" is for نرگس, "amirs card" that of امیر.
    const called = formsOf(word).find((form) => form !== word && /^[ولب]|^[a-z]+s$/.test(word) && isGivenName(form));
    // "The salon's cheque" is that of «سالن گل‌ها», whatever a salon is besides.
    const isPayee = (one: string) => this.#byWord.get(one)?.some(({ kind }) => kind === 'cheque') === true;
    const payees = isLatin(word) && soundsOf(word).length > 2 ? this.spelling(word).filter(isPayee) : [];
    return (
      this.#formOf(word)?.concat(payees) ??
      this.#soundingAs(word) ??
      (called === undefined ? undefined : this.#soundingAs(called)) ??
      this.#slipOf(word)
    );
  });

  /** Its own words that somebody may have typed in Latin letters. */
  spelling = (latin: string): readonly string[] => this.#bySound.get(`false ${soundsOf(latin)}`) ?? [];

  /** "Reza" is رضا, "نرجس" نرگس, and "باسارغاد" پاسارگاد. */
  #soundingAs(word: string): readonly string[] | undefined {
    const lengthOf = (one: string) => one.replace(/(.)\1/g, '$1').length;
    const near = (other: string) => Math.abs(lengthOf(other) - lengthOf(word)) < 3;
    const inOther = (this.#bySound.get(`${!isLatin(word)} ${soundsOf(word)}`) ?? []).filter(near);
    // "maid" is no مواد, while "Reza" is رضا.
    const isOwnName = (one: string) =>
      this.#byWord.get(one)?.some(({ kind }) => kind !== 'category') || isGivenName(one);
    const alikeInOther = soundsOf(word).length > 2 ? inOther : inOther.filter(isOwnName);
    if (soundsOf(word).length > 1 && alikeInOther.length > 0) return alikeInOther;
    if (isLatin(word) || word.length < 3) return;
    const heard = heardAs(word);
    const isAlike = (other: string) => other.length === word.length && heardAs(other) === heard;
    const named = [...this.#byWord.keys()].filter(isAlike);
    const alike =
      named.length > 0 ? named : [...this.#titlesByWord.keys()].filter((one) => isGivenName(one) && isAlike(one));
    return alike.length > 0 ? alike : undefined;
  }

  #slipOf(word: string): readonly string[] {
    // "یارانه" is no slip of anything that the household has.
    if (isGivenName(word) || sameThings.has(word)) return [];
    const isSlip = word.length > 4 ? isSlipOf : lacksLetterOf;
    const slips = [...this.#byWord.keys()].filter((known) => isSlip(word, known));
    const ofTitles =
      slips.length === 0 && word.length > 5
        ? [...this.#titlesByWord.keys()].filter((known) => isSlipOf(word, known))
        : slips;
    if (ofTitles.length > 0) return ofTitles.length === 1 ? ofTitles : [];
    // "electrcity" is no word of the household, though electricity is paid.
    const meant =
      word.length > 5 ? [...sameThings].flatMap(([known, same]) => (isSlipOf(word, known) ? [same] : [])) : [];
    const [first, ...others] = meant.filter((same) => same.length === 1 && same.every(this.#has));
    return first && others.every(([other]) => other === first[0]) ? first : [];
  }

  /** "How much is left of the vam khodro": Persian within an English sentence. */
  #inPersian(word: string): string {
    const isKnown = !isLatin(word) || beside.has(word) || sameThings.has(word) || this.#formOf(word);
    // A dress is no درس.
    const isEnglish = isKnown || isOfQuestion(word) || everydayThings('hazine', [word]).length > 0;
    const persian = isEnglish ? undefined : wordOf(word);
    return persian && (beside.has(persian) || this.#formOf(persian)) ? persian : word;
  }

  #saidIn(text: string): readonly Said[] {
    const typed = comparable(withShops(text))
      .replace(/ (?=ها(?:ی|م|ش|مون|شون)?(?: |$))/g, '')
      .split(' ')
      .filter(Boolean);
    // "کیک‌ها" are all cakes, and no كيكة.
    const one = (word: string) => (isGivenName(word) ? word : word.replace(/(?<=..)ها(?=(?:ی|م|ش|مون|شون)?$)/, ''));
    const words = typed.map((word) => this.#inPersian(one(word)));
    const found: Said[] = [];
    for (let at = 0; at < words.length; ) {
      const most = Math.min(longestPhrase, words.length - at);
      const phrase = Array.from({ length: most }, (_, less) => most - less)
        .map((length) => {
          // "فريلانس" is «کار آزاد».
          if (length === 1) {
            const form = formsOf(words[at]!).find((one) => sameThings.has(one)) ?? '';
            const own = sameThings.get(form) ?? [];
            return { length, meant: own.length > 1 ? own : undefined };
          }
          const said = words.slice(at, at + length);
          const joined = said.join('');
          const bare = [said[0]!.replace(/^[وبل](?=ال|..)/, ''), ...said.slice(1)];
          // "روغن ماشینو"
          const forms = formsOf(said.at(-1)!).map((last) => phraseKey([...said.slice(0, -1), last]));
          // "qarz al-hasaneh"
          const whole = phraseKey(typed.slice(at, at + length));
          const same = [...forms, phraseKey(bare), joined, whole].map((one) => sameThings.get(one)).find(Boolean);
          return { length, meant: same ?? this.#formOf(joined, said[0]!.length + 2) };
        })
        .find(({ meant }) => meant?.every(this.#has));
      if (phrase) {
        for (const word of phrase.meant!) found.push({ word, meant: this.#partsOf(word), isBeside: beside.has(word) });
        at += phrase.length;
        continue;
      }
      const word = words[at]!;
      // "آقای نوری" bears no name of a school.
      const isSurname = titled.has(words[at - 1] ?? '');
      const meant = this.#meantBy(word);
      found.push({
        word,
        meant: meant.filter((one) => !isSurname || one.length >= word.length || comparedWords(word).includes(one)),
        // "توکارت خرج خونه", but "درمان" is no "در".
        // "فاتورة" is a قبض.
        isBeside: [...(sameThings.has(word) ? [word] : formsOf(word.replace(/^تو(?=کارت|حساب)/, ''))), ...meant].some(
          (form) => beside.has(form),
        ),
      });
      at++;
    }
    return found;
  }

  /** "وام ماشین" is the loan of the car; "وام" alone is all that is said, also of "برای وام". */
  #needed(text: string): readonly Said[] {
    const said = this.#saidIn(text);
    // "Two haircuts" are written down as one.
    const telling = said.filter(({ word, isBeside }) => !isBeside && !numberAt(wordsOf(word), 0));
    const naming = telling.length > 0 ? telling : said.filter(({ word }) => !isOfQuestion(word));
    return naming.length > 0 ? naming : said;
  }

  /** Those of the kinds that bear all the words; where one is called just so, no other. "سکه‌ها" are those of all kinds. */
  bearing(typed: string, kinds: readonly NamedKind[]): readonly Named[] {
    const text = kinds.every((kind) => kind === 'goal') ? typed.replace(fund, '') : typed;
    const said = this.#saidIn(text);
    const isOfPeople = kinds.some((kind) => ofPeople.includes(kind));
    const telling = this.#needed(text);
    const own = isOfPeople ? telling.filter(({ word }) => !titled.has(word)) : telling;
    const needed = own.length > 0 ? own : telling;
    const saidIn = ({ words }: Entry, some: readonly Said[]) =>
      some.filter(({ meant }) => meant.some((word) => words.includes(word))).length;
    const [first] = needed;
    if (!first) return [];
    const found = [...new Set(first.meant.flatMap((word) => this.#byWord.get(word) ?? []))].flatMap((entry) => {
      if (!kinds.includes(entry.kind) || saidIn(entry, needed) < needed.length) return [];
      const isSaid = (word: string) => said.some(({ meant }) => meant.includes(word));
      const isWhole = entry.words.every((word) => beside.has(word) || isSaid(word));
      return { entry, isWhole, fit: saidIn(entry, said) };
    });
    const isMany = /(?:ها|های|هام|هامون|هامو|coins)$/u.test(text.trim());
    const written = found.filter(({ entry }) => comparable(entry.name) === comparable(text));
    const whole = written.length > 0 || isMany ? written : found.filter(({ isWhole }) => isWhole);
    const fitting = whole.length > 0 ? whole : found;
    const best = Math.max(...fitting.map(({ fit }) => fit));
    const all = fitting
      .filter(({ fit }) => fit === best)
      .map(({ entry: { kind, id, name } }) => [id, { kind, id, name }] as const);
    return [...new Map(all).values()];
  }

  /** Whether something of that name is called by the word. */
  isCalled(name: string, word: string): boolean {
    const own = comparedWords(name);
    return this.#saidIn(word).some(({ meant }) => meant.some((one) => own.includes(one)));
  }

  /** The first thing of which a sentence speaks, among those that the household has or pays for: "تو یخچالمون چند قسط مونده". */
  firstThing(text: string, isNew = false): string | undefined {
    const isThing = (said: string) => {
      const typed = this.#inPersian(comparable(said));
      const form = formsOf(typed).find((one) => sameThings.has(one));
      if (!form && isNew) return everydayThings('hazine', [typed], formsOf).length > 0;
      // "كم صرفنا عالسفر": a journey is asked about, where a card only says when something was bought.
      const isTrip = !isNew && sameThings.get(form ?? '')?.[0] === 'سفر';
      const isName = form !== undefined && (isTrip || !beside.has(form)) && !ofAll.has(form);
      return isName && (isNew || sameThings.get(form)!.every(this.#has));
    };
    // "می کنیم" asks for no مي.
    const words = withoutVerbs(text).match(/(?!می(?!\p{L}))[\p{L}\p{M}\u200c]+/gu) ?? [];
    // "Ice cream" is no cream, and "تو جیبی" no pocket.
    const isPair = (at: number) => sameThings.has(phraseKey(words.slice(at, at + 2).map(comparable)));
    const first = words.findIndex((word, at) => isThing(word) || (isNew && at + 1 < words.length && isPair(at)));
    const length = words.slice(first).findIndex((word, at) => !isThing(word) && !(at < 2 && isPair(first)));
    const from = first > 0 && isPair(first - 1) ? first - 1 : first;
    return first < 0 ? undefined : words.slice(from, length < 0 ? undefined : first + length).join(' ');
  }

  /** Titles of transactions that hold all the words. */
  titles(text: string): readonly string[] {
    const withAll = (all: readonly Said[]) =>
      all
        .map(({ meant }) => new Set(meant.flatMap((word) => [...(this.#titlesByWord.get(word) ?? [])])))
        .reduce<ReadonlySet<number> | undefined>((both, each) => (both ? common(each, both) : each), undefined);
    const needed = this.#needed(text);
    const named = [this.#saidIn(text), needed].map(withAll).find((found) => found?.size);
    return [...(named ?? [])].map((at) => this.#titles[at]!);
  }

  /** Whether a payment was written down with just these words, be it in another language or order. */
  isWritten(text: string): boolean {
    // "مع صديقاتي" is «با دوستان».
    const wordsIn = (said: string) => comparedWords(said).filter((word) => !/^(?:با|with|مع)$/.test(word));
    const words = wordsIn(text);
    const isSame = (title: string) =>
      wordsIn(title).length === words.length && words.every((word) => this.isCalled(title, word));
    return words.length > 1 && this.titles(text).some(isSame);
  }

  /** Words that neither a name nor a title has. */
  strange = (text: string): readonly string[] =>
    this.#saidIn(text).flatMap(({ word, meant, isBeside }) => (meant.length > 0 || isBeside ? [] : word));
}

interface Held {
  /** Of all but the transactions. */
  readonly version: string;
  readonly names: Names;
  readonly titles: ReadonlySet<string>;
  /** The newest change among the transactions. */
  readonly seq: number;
}

const held = new Map<string, Held>();
const mostHeld = 200;
const kinds =
  'transaction-category hesab-banki aghsat hadaf talab chek recurring-transaction property reminder daraei-type'.split(
    ' ',
  );

/** Made anew only when something has another name: of fifty thousand transactions only the new ones are looked at. */
export function namesOf(basis: Basis, speaker = ''): Names {
  const { db, owner, language } = basis;
  const newest = (kind: string) =>
    Number(db.sql.get`SELECT max(seq) AS seq FROM record WHERE owner = ${owner} AND kind = ${kind}`!.seq ?? 0);
  const version = [language, speaker, ...kinds.map(newest)].join(' ');
  const seq = newest('transaction');
  const known = held.get(owner);
  if (known?.version === version && known.seq === seq) return known.names;
  const added = db.sql.all`
    SELECT DISTINCT doc ->> 'description' AS title FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND seq > ${known?.seq ?? -1} AND deletedAt IS NULL`.flatMap(
    ({ title }) => (title ? [title as string] : []),
  );
  const titles = new Set([...(known?.titles ?? []), ...added]);
  const isSame = known?.version === version && titles.size === known.titles.size;
  const names = isSame ? known.names : new Names(namesIn(basis, speaker), [...titles]);
  held.delete(owner);
  held.set(owner, { version, names, titles, seq });
  if (held.size > mostHeld) held.delete(held.keys().next().value!);
  return names;
}
