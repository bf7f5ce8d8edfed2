// English verbs in all their forms, with the Persian for them.
import { type PersianVerb, persianVerb } from './persian-verbs.ts';

/** Each as "it is : it was : it has been", where that is no "-ed"; "_" joins a phrase. */
const table = `
  خرج+کرد/کن | spend:spent blow:blew:blown fork_out:forked_out shell_out:shelled_out splash_out
  داد/د | pay:paid give:gave:given hand_over chip_in
  خرید/خر | afford buy:bought get_a:got_a pick_up grab
  حقوق+گرفت/گیر | get_paid:got_paid
  گرفت/گیر | get:got receive collect take:took:taken
  غذای_بیرون+گرفت/گیر | order_food get_food:got_food order_takeaway get_takeaway:got_takeaway order_in
  سفارش+داد/د | order
  خورد/خور | eat:ate:eaten have_dinner:had_dinner have_lunch:had_lunch drink:drank:drunk
  فروخت/فروش | sell:sold flog -:exchanged -:swapped
  قرض+داد/د | lend:lent
  قرض+گرفت/گیر | borrow
  پس+داد/د | pay_back:paid_back give_back:gave_back repay:repaid return
  بدهکار+بود/- | owe
  سود+کرد/کن | make_money:made_money make_a_profit:made_a_profit
  درامد+داشت/دار | earn make:made bring_in:brought_in
  کنار+گذاشت/ذار | save put_aside:put_aside set_aside:set_aside put_away:put_away stash
  انتقال+داد/د | transfer move send:sent
  بر+داشت/دار | withdraw:withdrew:withdrawn take_out:took_out
  گذاشت/ذار | put:put
  رسید/رس | reach arrive land hit:hit make_it:made_it
  اومد/ا | come:came come_in:came_in go_in:went_in
  پرداخت+شد/ش | go_out:went_out:gone_out
  رفت/ر | go:went:gone
  نوشت/نویس | type write:wrote:written
  شد/ش | cost:cost come_to:came_to set_us_back:set_us_back
  وصول+شد/ش | clear go_through:went_through cash bounce
  تموم+شد/ش | pay_off:paid_off end finish run_out:ran_out expire
  بالا+رفت/ر | rise:rose:risen go_up:went_up increase
  کم+شد/ش | go_down:went_down drop fall:fell:fallen
  کم+کرد/کن | cut_down:cut_down cut_back:cut_back cut:cut trim save_on
  رد+شد/ش | exceed
  تونست/تون | can:could be_able_to
  تعمیر+کرد/کن | fix repair get_fixed:got_fixed
  تمدید+کرد/کن | renew
  عوض+کرد/کن | change switch edit
  پاک+کرد/کن | delete remove
  ثبت+کرد/کن | record add log enter
  دید/بین | see:saw:seen look_at check
  ساخت/ساز | set_up:set_up create
  ارزید/ارز | worth:-
  لازم+داشت/دار | need
  خواست/خوا | want
  یاد+رفت/ر | forget:forgot:forgotten
  موند/مون | remain
  صبر+کرد/کن | wait
  استفاده+کرد/کن | use
  پر+کرد/کن | fill_up
  اجاره+داد/د | rent_out
`;

/**
 * `isPast` tells how the form looks, not when the thing happens: "paid" has it in "is the rent
 * paid" as well, and the caller settles the tense.
 */
export interface EnglishVerb {
  readonly verb: PersianVerb;
  readonly isPast: boolean;
  readonly isOngoing: boolean;
  /**
   * How many words of the sentence the form takes up, which is how far the caller moves on.
   */
  readonly length: number;
}

/**
 * Keyed by the form with "_" between its words. The first entry for a form stays, so the order of
 * the table and of the calls below decides between equal forms.
 */
const forms = new Map<string, EnglishVerb>();
/**
 * Changes the first word alone: "hand_over" gives "handed_over". A final "e" goes before "ed" and
 * "ing" but stays before "s"; "y" becomes "i" before "ed" after a consonant, so "pay" keeps it. A
 * bare "-" has no letters and comes back as it is.
 */
const ended = (verb: string, ending: string) =>
  verb.replace(
    /^[a-z]+/,
    (word) =>
      word
        .replace(/e$/, ending === 's' ? 'e' : '')
        .replace(/y$/, ending === 'ed' && /[^aeiou]y$/.test(word) ? 'i' : 'y') + ending,
  );
for (const line of table.trim().split('\n')) {
  const [persian = '', verbs = ''] = line.split('|').map((part) => part.trim());
  const verb = persianVerb(persian);
  for (const one of verbs.split(' ')) {
    // A past that is not given is built with "ed", and a third form that is not given repeats the
    // past: "lend:lent" has "lent" for both.
    const [now = '', then = ended(now, 'ed'), done = then] = one.split(':');
    const add = (form: string, isPast: boolean, isOngoing = false) => {
      const own = { verb, isPast, isOngoing, length: form.split('_').length };
      if (form !== '-' && !forms.has(form)) forms.set(form, own);
    };
    // Past forms go in before present ones: "put" and "cost" look the same in both and have to
    // count as past.
    add(then, true);
    add(done, true);
    add(now, false);
    add(ended(now, 's'), false);
    // Both spellings go in, "geting" and "getting", as the table does not say which verbs double
    // their last letter. Where nothing doubles, the second is the plain form again, which is
    // already there and stays as it was.
    for (const ongoing of [ended(now, 'ing'), now.replace(/^([a-z]*[aeiou])([tpnm])(?=_|$)/, '$1$2$2ing')])
      add(ongoing, false, true);
  }
}

const between = new Set('me us him her them it you'.split(' '));
const particles = new Set('back in out aside away up down'.split(' '));

/** The longest that begins the words: "paid back" before "paid", also as "paid me back". */
export function englishVerb(words: readonly string[]): EnglishVerb | undefined {
  const [first = '', whom = '', particle = ''] = words;
  // "Paid me back" is looked up as "paid_back". "Set us back" finds no "set_back" and goes on to
  // the loop, which has it whole.
  const parted = between.has(whom) && particles.has(particle) ? forms.get(`${first}_${particle}`) : undefined;
  // The stored length is 2, but the word in between is used up as well.
  if (parted) return { ...parted, length: 3 };
  for (let length = Math.min(4, words.length); length > 0; length--) {
    const found = forms.get(words.slice(0, length).join('_'));
    if (found) return found;
  }
}
