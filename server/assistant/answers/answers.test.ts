import { expect, test } from 'vitest';
import { says, type Wanted } from '../asked/checked.ts';
import { demoTalk } from '../testing.ts';

const { say } = demoTalk();

test.each<[question: string, ...wanted: readonly Wanted[]]>([
  // A cheque by its number, whatever the ear took it for.
  ['چک شماره ۴۱۸۸۰۲ چه تاریخی سررسید می‌شود؟', 'دبستان نور', '28 دی'],
  ['when is cheque no. 418803 due', 'مبل فروشی', '29 Bahman'],
  // Installments are counted where they stand, with or without a transaction.
  ['امسال چقدر قسط دادیم', 72_631_251],
  // Other words around the name, or a name that nobody bears.
  ['شكد تسوه شقتنا اللي بفرديس؟', 2_275_200_000],
  ['how much does mom make', 35_600_000, 46_200_000],
  // So many of a thing.
  ['how much toman is 850 dollars', 126_956_000],
  // All spending of the weeks, and what the feast itself cost.
  ['how much did nowruz cost us this year', 147_603_250, 30_370_000],
  // What rises by less than it is.
  ['إذا زاد الإيجار ٥ مليون شو بيصير', 11_260_000],
  ['اگه نرگس سر کار نره چی میشه', 'کم می‌آید', 19_340_000],
  // Coins of all sizes are gold, and gold of 18 carats is no coin.
  ['how many gold coins do we have', '5 coins', 413_386_000],
  ['ربع سکه چندتا داریم', '۳ واحد', 132_546_000],
  ['طلاهای ۱۸ عیارمون چند می‌ارزه', 361_615_616, 'قیمت امروز'],
  ['كم سعر مثقال الذهب', 53_600_256],
  ['سهم طلا و سکه از کل دارایی چند درصده', '۱۱٪'],
  // On a card lie neither cash nor savings.
  ['شگد عندي فلوس بالكارت', 127_875_200],
  ['كم صرفنا على المطاعم والمقاهي هذا الشهر', 2_383_000],
  // Of who speaks.
  ['whats left on my card', 91_781_200],
  ['درآمد من امسال', 400_442_400],
  // All that it cost.
  ['how much have the washing machine repairs cost so far', 5_260_000],
  // By whose verb it is.
  ['کی از ما طلبکاره', 'آقای فتحی', 9_500_000],
  ['تا عید چقد باید قسط و چک بدیم', 78_870_136],
  ['Do I have enough in my account to pay the car installment', 'وام خودرو', 3_900_000],
  // Rounded when it was said.
  ['what was that 5.3 million payment', 5_340_000],
  ['Do we spend more than we earn?', 'You earn more'],
  // It comes every second month.
  ['پول گاز رو دادیم یا نه', 'بله', 720_000],
  ['List all transactions above 5 million in Azar.', 21_800_000, 46_200_000, 35_600_000],
  ['این هفته چقدر خرج کردیم مادر', 43_491_500],
  // Cheques that come to us are due, too.
  ['Any checks coming due in the next two weeks?', 'مینا صالحی', 14_000_000],
  // What a day comes to, in several payments.
  ['روزایی که بالای ۱۰ میلیون خرج کردیم تو این ماه کدوماس', 14_925_000, 21_800_000],
  // Ten percent is no price.
  ['if gold drops 10 percent how much am I out', '36,161,562'],
  ['غرام الدهب بقديش اشتريناه آخر مرة', 40_300_000],
  ['قديش لازم ندفع للنت بكرا؟', 596_000],
])('%s', (question, ...wanted) => {
  const { text } = say(question).answer;
  for (const one of wanted) expect([text, says(text, one)]).toEqual([text, true]);
});
