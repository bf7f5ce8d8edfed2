// What people say in words of their own, as it is said plainly: each row has what is said, and what it stands for.
const rows: readonly (readonly [RegExp, string])[] = [
  // "اصفهان گرونتر درومد یا شمال"
  [/(گرون|گران|ارزون|ارزان)([\u200c ]?)تر (?:درومد|دراومد|در اومد|درآمد|در آمد)(?=\s|[؟?]|$)/gu, '$1$2تر شد'],
  // "وضع این ماه را در چند جمله بنویسید": how long the answer is to be.
  [/(?:^|\s)(?:در|تو|توی|با)\s(?:چند|یک|یه|دو|سه|\d)\s?(?:تا )?(?:جمله|خط|کلمه|سطر)(?=\s|$)/gu, ' '],
  [/(?:^|\s)(?:به[\u200c ]?(?:طور |صورت )?(?:اختصار|مختصر|خلاصه)|خیلی خلاصه)(?=\s|$)/gu, ' '],
  [/رخت\s?و\s?(?:لباس|پخت)/gu, 'لباس'],
  [/این سری(?=\s)/gu, 'این دفعه'],
  [/(?<=\s)سری (?=قبل|پیش)/gu, 'دفعه '],
];

export const plainlyPut = (text: string): string =>
  rows.reduce((said, [phrase, plain]) => said.replace(phrase, plain), text);
