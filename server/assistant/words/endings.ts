// A word and what is left of it without endings such as "my", "these" or "is", and without the article of Arabic.
import { keeping } from './keeping.ts';
import { isGivenName } from './people.ts';

const persian =
  'یجات جات هامونو هاتونو هاشونو امونو اتونو اشونو هایمان هایتان هایشان هامون هاتون هاشون هایم هایت هایش هایی های هامو هاتو هاشو هام هات هاش ها یمان یتان یشان مان تان شان مون تون شون ترین تر یم یت یش امو اتو اشو یی ام ات اش اند ند ان ای مو تو شو رو ست س ی م ت ش ه ا و ن'.split(
    ' ',
  );
const english = ['ing', 'es', 'ed', 's'];
/** Steel is no "and the children", and a pram no "like the coin". */
const wholly = new Set(['فولاد', 'کالسکه']);
const arabicStarts = 'وعال وبال وب ول وال عال عل بال فال کال لل ال و ب ل ف'.split(' ');
const arabicEnds = ['ات', 'ین', 'ون', 'نا', 'تی', 'ها', 'ی', 'ه'];

const shortened = (word: string, endings: readonly string[], least: number) =>
  endings.flatMap((ending) =>
    word.endsWith(ending) && word.length - ending.length >= least ? [word.slice(0, -ending.length)] : [],
  );

/** The word itself first, then the longest rest. */
export const formsOf = keeping((word): readonly string[] => {
  const forms = new Set([word]);
  if (/^[a-z]/.test(word)) for (const form of shortened(word, english, 3)) forms.add(form);
  else if (!/^\d/.test(word)) {
    for (const form of shortened(word, persian, 2)) forms.add(form);
    // "قسط‌هامونو" has two.
    for (const form of [...forms].slice(1)) {
      for (const shorter of shortened(form, persian, 3)) {
        // "و" comes last of all: a "کارواش" is no "کار".
        if (word[shorter.length] !== 'و') forms.add(shorter);
      }
    }
    // "داروخونه" is "داروخانه", "شونه" "شانه", and "مهمونخونه" perhaps «مهمان‌خونه».
    if (word.length > 3) for (const spoken of [/ون(?=.)/g, /ون(?=.)/]) forms.add(word.replace(spoken, 'ان'));
    // "ساختمون" is "ساختمان".
    for (const form of [...forms]) if (form.length > 3 && form.endsWith('ون')) forms.add(`${form.slice(0, -2)}ان`);
    // "سيارتنا" is our "سيارة".
    const owned = /^(.{3,})ت(?:نا|ی|ها|هم|ک)$|^(..)تنا$/.exec(word)?.slice(1).find(Boolean);
    if (owned) forms.add(`${owned}ه`);
    // "قهوات" are several of "قهوة".
    if (word.length > 5 && word.endsWith('ات')) forms.add(`${word.slice(0, -2)}ه`);
    for (const start of wholly.has(word) ? [] : arabicStarts) {
      const rest = word.startsWith(start) ? word.slice(start.length) : '';
      // "فالضو", "للنت"
      if (rest.length < (/[ال]ل$/.test(start) ? 2 : 3)) continue;
      forms.add(rest);
      for (const form of shortened(rest, arabicEnds, 3)) forms.add(form);
      // "لليان" is for ليان, and "للنت" for no لنت.
      if (start !== 'لل' || !isGivenName(word.slice(1))) break;
    }
  }
  return [...forms].sort((a, b) => (b === word ? 1 : 0) - (a === word ? 1 : 0) || b.length - a.length);
});
