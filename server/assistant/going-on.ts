// How a sentence goes on with the last one: it changes its form or its slots, and nothing else is taken over.
import { decide } from './decide.ts';
import { type Heard, onlyLeftOut } from './ear/hear.ts';
import type { Mark, Meant, SlotName } from './form.ts';
import { forms } from './forms.ts';
import { listOf } from './lists.ts';
import { namesNothing } from './slots/slots.ts';
import { isTime } from './slots/when.ts';
import type { Turn } from './turns.ts';
import { isGivenName, isRelative, isSelf } from './words/people.ts';

export const isCard = (form: string): boolean => /^[td]\./.test(form);

const isPerson = (word: string): boolean => isSelf(word) || isRelative(word) || isGivenName(word);

/** "حقوق من", and then "امیر چی": it is no longer mine. */
const ofNobody = ({ slot, said }: Mark): Mark => ({
  slot,
  said:
    slot === 'what'
      ? said
          .split(' ')
          .filter((word) => !isPerson(word))
          .join(' ') || said
      : said,
});

export function replaced(old: readonly Mark[], now: readonly Mark[]): readonly Mark[] {
  const kept = old.filter(({ slot }) => !now.some((one) => one.slot === slot));
  return [...(now.some(({ slot }) => slot === 'who') ? kept.map(ofNobody) : kept), ...now];
}

export const naming: readonly SlotName[] = ['what', 'who', 'account'];
/** Beside nothing else there is no second thing. */
const single: Partial<Record<SlotName, SlotName>> = { what2: 'what', who2: 'who', to: 'account', when2: 'when' };

/** "And savings?" after an account is another account, whatever it looks like by itself. */
function asUsed(form: string, marks: readonly Mark[]): readonly Mark[] {
  const uses = forms.get(form)?.uses ?? [];
  return marks.map(({ slot: heard, said }) => {
    const first = single[heard];
    const slot = first && !marks.some((one) => one.slot === first) ? first : heard;
    return { slot: naming.includes(slot) && !uses.includes(slot) ? (uses[0] ?? slot) : slot, said };
  });
}

/** Saved once more these take the place of what was saved; all else that was saved is changed. */
export const isWrittenOver = ({ meant: { card = '' } }: Turn): boolean => /^create_(?:reminder|budget)$/.test(card);

/** A card that waits gives way to the corrected one. */
export const changed = ({ id, isSaved }: Turn, { form, marks }: Meant, now: readonly Mark[]): Meant => ({
  ...{ form, marks: replaced(marks, now) },
  ...(isCard(form) && !isSaved && { replaces: id }),
});

/** What is left of "و بنزین چی؟" where no word was marked. */
const further =
  /^و(?=لل)|^(?:و|and|what about|how about|وماذا عن|طيب و)\s+(?:(?:on|for|at|in|برای|واسه|بابت)\s+)?|[؟?.!]|\s(?:چی|چطور|هم|(?:رو |را )?(?:بگو|بده))(?=\s*[؟?]?$)/giu;

/** "من چی" after what somebody else spent, "تو کل سال چی" after what it was this month. */
function namedAgain(text: string): Mark {
  const typed = text.replace(further, '').trim();
  const leftOut = onlyLeftOut(typed);
  if (leftOut) return { slot: 'without', said: leftOut };
  // "وآني", "amirs"
  const bare = typed.replace(/^و(?=\S)|(?<=[a-z])['’]?s$/giu, '');
  const said = isPerson(bare) ? bare : typed;
  return { slot: isTime(said) ? 'when' : isPerson(said.split(' ').at(-1)!) ? 'who' : 'what', said };
}

const isPayment = (form: string) => /^t\.(?:expense|income|lent|borrowed|paid_back|got_back)$/.test(form);
/** A sum was told, and now what it was for. */
function completes(last: Meant, form: string, marks: readonly Mark[]): boolean {
  const [isTold, isNow] = [last.marks, marks].map(
    (all) =>
      (...slots: readonly SlotName[]) =>
        all.some(({ slot }) => slots.includes(slot)),
  ) as [(...slots: SlotName[]) => boolean, (...slots: SlotName[]) => boolean];
  const isOpen = isTold('amount') && !isTold('what') && isNow('what') && !isNow('amount', 'each');
  return isOpen && isPayment(last.form) && isPayment(form);
}

const fewWords = 4;
const hardly = 0.1;

/** Of "the largest" it is not said of what: the lists that answer what else the sentence sounds like, the likeliest first. */
function amongIn(form: string, { forms: heard }: Heard): Pick<Meant, 'among'> {
  if (!form.startsWith('which.')) return {};
  const shares = new Map<string, number>();
  for (const one of heard) {
    const list = listOf(one.form);
    if (list) shares.set(list, (shares.get(list) ?? 0) + one.share);
  }
  return { among: [...shares].sort(([, a], [, b]) => b - a).map(([list]) => list) };
}

/** So much likelier is another question about the same record. */
const ofTheSame = 3;

/** What was perhaps meant, with its share. */
export interface Likely extends Meant {
  readonly share: number;
  /** The same is asked again, only for what is new. */
  readonly isAgain?: true;
}

/** "رستوران؟", "و پارسال؟": nothing but a name or a time. */
const isOnlyNamed = (text: string, marks: readonly Mark[]): boolean =>
  marks.length > 0 && marks.reduce((rest, { said }) => rest.replace(said, ''), text.replace(further, '')).trim() === '';

/** All that it may mean, the likeliest first: one where that is clear. */
export function understand(text: string, heard: Heard, turn?: Turn): readonly Likely[] {
  const { meant: last, ask } = turn?.meant ?? {};
  // "کتاب بود" and "۳۲۰" answer what was asked; "نه ۳۵۰ بود" says something else.
  const isShort = text.split(/\s+/).length < (last && isCard(last.form) ? fewWords + 2 : fewWords);
  if (last && ask && (heard.goesOn || isShort)) {
    const marks = heard.marksFor(last.form);
    const said = marks.length > 0 ? marks : [{ slot: ask.slot, said: text }];
    return [{ ...last, marks: replaced(last.marks, said), share: 1 }];
  }
  const named = !last || isCard(last.form) ? [] : heard.marksFor(last.form);
  if (last && isOnlyNamed(text, named)) {
    // Where the same cannot be told of it, it is what it sounds like: "دلار؟"
    const { form } = heard.forms.find((one) => one.form !== 'same' && one.form !== last.form)!;
    return [
      { ...last, marks: replaced(last.marks, asUsed(last.form, named)), share: 1, isAgain: true },
      { form, marks: heard.marksFor(form), share: hardly },
    ];
  }
  if (!last || !heard.goesOn) {
    // Who asks has paid nothing yet: "یورو به ۲۵۰ رسید؟"
    const isAsking = /[؟?]\s*$/.test(text);
    const possible = heard.forms.filter(({ form }) => form !== 'same' && !(isAsking && form.startsWith('t.')));
    return decide(possible).map((one) => ({
      ...{ ...one, ...amongIn(one.form, heard) },
      marks: heard.marksFor(one.form),
    }));
  }
  // "نه، ۲۵۱ بود" corrects the card that is open; "و پارسال؟" asks the same again.
  // "لا، ميتين" says what is right instead.
  const isTold = isCard(last.form) && heard.marksFor(last.form).length > 0;
  const again = isCard(last.form) ? ['same', 'd.edit', ...(isTold ? ['no'] : [])] : ['same'];
  const shareOf = (isMeant: (form: string) => boolean) =>
    heard.forms.reduce((sum, { form, share }) => (isMeant(form) ? sum + share : sum), 0);
  const isAgain = shareOf((form) => again.includes(form)) > shareOf((form) => form === last.form);
  const groupOf = (form: string) => forms.get(form)?.group;
  const possible = heard.forms.map(({ form, share }) => ({
    form: again.includes(form) ? last.form : form,
    // "When does it finish?" is asked of the same loan as long as that can be.
    share: groupOf(form) === groupOf(last.form) ? share * ofTheSame : share,
  }));
  const found = decide(possible).map(({ form, share }): Likely => {
    const marks = heard.marksFor(form);
    if (form === last.form && isAgain) {
      const changes = marks.length > 0 ? marks : [namedAgain(text)];
      if (turn!.isSaved && !isWrittenOver(turn!)) return { form: 'd.edit', marks: heard.marksFor('d.edit'), share };
      return { ...changed(turn!, last, asUsed(form, changes)), share, isAgain: true };
    }
    // "she'll pay back on 1 Bahman" belongs to the loan that was just told.
    const isLoan = form === last.form && /^t\.(?:lent|borrowed)$/.test(form);
    if (isLoan && !marks.some(({ slot }) => slot === 'amount')) return { ...changed(turn!, last, marks), share };
    // Of what was written down only the person is still spoken of.
    const uses = (forms.get(form)?.uses ?? []).filter((slot) => slot === 'who' || !isCard(last.form));
    // "بابت تعمیر پکیج" completes "یک و نیم میلیون دادم به مهدی".
    if (completes(last, form, marks)) return { ...changed(turn!, { ...last, form }, marks), share };
    // Another name takes the place of all names, while "از کارت ملی براش زدم" still speaks of the same person, and so does
    // "چکش کی پاس میشه".
    const names = isCard(form) ? naming.filter((slot) => slot !== 'account') : naming;
    const own = marks.filter(({ slot, said }) => !names.includes(slot) || !namesNothing(said));
    const isNamed = own.some(({ slot }) => names.includes(slot));
    const kept = last.marks.filter(({ slot }) => uses.includes(slot) && !(isNamed && names.includes(slot)));
    // "امسال بیشتر شده؟" after last year's Dey is about this one.
    const isAgainst = form.endsWith('.compare') && form.split('.')[0] === last.form.split('.')[0];
    const then = last.marks.find(({ slot }) => slot === 'when');
    const isNow = (wanted: SlotName) => own.some(({ slot }) => slot === wanted);
    const against = isAgainst && then && isNow('when') && !isNow('when2') ? [{ ...then, slot: 'when2' as const }] : [];
    return { form, marks: [...replaced(kept, own), ...against], share, ...(isAgainst && { isAgain: true }) };
  });
  const [only, ...others] = found;
  const isBare =
    only !== undefined && !only.marks.some((mark) => naming.includes(mark.slot) && !last.marks.includes(mark));
  // "كم مبلغه؟": where the books know nothing of that kind, the last answer tells it.
  return isBare && others.length === 0 && only.form !== last.form && !isCard(last.form) && !isCard(only.form)
    ? [only, { form: last.form, marks: replaced(last.marks, heard.marksFor(last.form)), share: hardly }]
    : found;
}
