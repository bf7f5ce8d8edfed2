// "اجاره رو دادیم یا یادمون رفته", "شارژ چی، دادیم؟", "امیر بیشتر خرج می‌کنه یا من 😅": the same question as without these.

const verbEnd = '(?:م|یم|ید|ین|ه|ه[\u200c ]?ا?(?:م|یم|ید|ین))?';
const ends = [
  `(?:کلا |اصلا |باز |بازم )?یاد(?:م|مون|ش|شون|مان) ?(?:رفت(?:ه)?|نبود(?:ه)?|نیست)(?: باز)?`,
  `فراموش (?:کرد${verbEnd}|شد(?:ه)?)`,
  `(?:هنوز |همچنان )?(?:مونده|مانده|جا مونده|جامونده|جا افتاده|عقب افتاده|عقبه|نه هنوز)`,
  `هنوز نه`,
  `(?:من |بنده |ما )?(?:اشتباه|خیال|فکر) می[\\s\\u200c]?کن(?:م|یم)`,
  `از قلم افتاد(?:ه)?`,
].join('|');
const doubt = new RegExp(`\\sیا\\s(?:${ends})(?: هنوز)?\\s*[؟?.]*\\s*$`, 'u');
/** "قسطش چقدر دادیم یا مونده" asks for more than a yes. */
const open = /(?:^|\s)(?:چند|چق|کی\s|کدوم|کدام|کجا)/u;

const topic = /\sچی\s*[،,؟?]\s*(?=\S+(?:\sشد\S*)?\s*[؟?]?\s*$)/u;
const drawn = /(?:\s|\p{Extended_Pictographic}|\p{Emoji_Modifier}|\u200d|\ufe0f)+$/u;

export function withoutDoubt(text: string): string {
  const plain = text.replace(drawn, '').replace(topic, ' ');
  return open.test(plain) ? plain : plain.replace(doubt, ' یا نه؟');
}
