// What is said now takes the place of what was said before.
import { hasSlot, type Mark } from './form.ts';
import { saysOwnAccount } from './slots/slots.ts';
import { isPerson } from './words/people.ts';

/** "And what do we pay now?" takes the place of last year, but "until now" does not. */
export const nowadays =
  /(?<!\p{L})(?<!(?:تا|until|till|to|لحد|حتى|إلى|لهل) )و?(?:الان|حالا|now(?:adays)?|these days|(?:هال|ال)?حين|هلق|هل[أا]|هس[هة]|دابا|دلوقتي|الآن)(?!\p{L})/iu;

/** "همین رو برای میوه بگو" */
export const alike = /(?<!\p{L})(?:همین|همون|همان)(?:و|طور)?(?!\p{L})|(?<!\p{L})(?:same|نفس\p{L}*)(?!\p{L})/iu;

export function replaced(old: readonly Mark[], now: readonly Mark[]): readonly Mark[] {
  // Of "the doctor and the medicine" another thing takes the place of both.
  const isOld = ({ slot, said }: Mark) =>
    now.some(
      (one) =>
        one.slot === slot ||
        (slot === 'what2' && one.slot === 'what') ||
        // "How much did Amir move there?" "And me?": whose account it was says who.
        (slot === 'who' && one.slot === 'account' && isPerson(one.said)) ||
        // "And Amir?", after what went from my card
        (slot === 'account' && one.slot === 'who' && saysOwnAccount(said)),
    );
  const kept = old.filter((one) => !isOld(one));
  // "What did Hasti cost us?", "تولد هستی", and then "Parsa?"
  const ofNobody = ({ slot, said: typed }: Mark): readonly Mark[] => {
    const said = slot === 'what' ? typed.replace(/\S+/g, (word) => (isPerson(word) ? '' : word)).trim() : typed;
    return said ? [{ slot, said }] : [];
  };
  return [...(hasSlot(now, 'who') ? kept.flatMap(ofNobody) : kept), ...now];
}
