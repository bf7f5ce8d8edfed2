// "چقدر؟" after what became more, "اختلافشون؟" after what came in and what was spent: only the difference.
import { givenAt, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { tells } from './figures.ts';
import type { Road } from './roads.ts';
import { firstSum, sumsIn } from './told.ts';

const asked =
  /^(?:(?:و|خب|به)\s)?(?:چند درصد|چه درصدی|چق?د(?:ر|ره|ه)?|چه\s?قد(?:ر|ره)?|چند(?:ه|تا)?|چه (?:مقدار|میزان|مبلغی))(?:\s(?:تومن|تومان))?(?:\s(?:بیشتر|کمتر|فرق|اختلاف|زیاد|کم|بالا|پایین|رفته))*(?:\s(?:بود|بوده|شد|شده|است|هست|داره|دارد|کرده|میشه))*[؟?.\s]*$/u;
const gap =
  /^(?:و\s)?(?:اختلاف|تفاوت|فرق)(?:ش|شون|شان)?(?:\s(?:(?:این|اون|آن|هر)\s?دو(?:تا)?|آنها|اونا|آن[\s\u200c]?ها))?(?:\s(?:چق|چند|چه)\S*(?:\s\S+)?)?[؟?.\s]*$/u;
const comparing = /(?<!\p{L})(?:بیشتر|کمتر)/u;
/** "۲٬۲۷۰٬۰۰۰ تومان (۱۲٪) بیشتر از" */
const more = /(\p{N}[\p{N}٬,]* \p{L}+(?: \([^)]*\))?) (بیشتر|کمتر|more|less|أكثر|أقل)(?!\p{L})/u;

/** "دخل این ماه بیشتره یا خرج" */
function betweenFlows(talk: Talk, last: Spoken, earned: number, spent: number): Outcome {
  const { t, money } = talk.listener.basis;
  const [came, went, apart] = [earned, spent, Math.abs(earned - spent)].map((rials) => money.ofRials(rials));
  const isLess = earned < spent;
  return tells(
    t(
      `${apart}: ${isLess ? 'خرج' : 'درآمد'} بیشتر است (درآمد ${came}، خرج ${went}).`,
      `${apart} more was ${isLess ? 'spent than earned' : 'earned than spent'} (${came} came in, ${went} was spent).`,
      `${apart}: ${isLess ? 'الإنفاق' : 'الدخل'} أكثر (الدخل ${came} والإنفاق ${went}).`,
    ),
    last,
  );
}

export const difference: Road = (talk, { text }, last) => {
  if (!asked.test(text) && !gap.test(text)) return;
  const given = givenAt(talk);
  const [head = ''] = (given?.answer?.text ?? '').split('\n');
  // "یعنی ۸٬۶۷۸٬۰۰۰ تومان بیشتر از" stands last.
  const apart = /^یعنی (.+)$/mu.exec(given?.answer?.text ?? '')?.[1] ?? '';
  const [, sum, way] = more.exec(head) ?? more.exec(apart) ?? [];
  if (sum && way) return tells(`${sum} ${way}.`, last);
  const { intent } = last.turn;
  if (intent === 'saved') {
    const [earned, spent] = sumsIn(talk, { ...given!, answer: { text: head } });
    return earned && spent && /درآمد .*خرج/u.test(head) ? betweenFlows(talk, last, earned, spent) : undefined;
  }
  // "۵۴ از «حقوق نرگس» رفته و ۴۰ از «حقوق امیر»"
  const [one, other, ...others] = sumsIn(talk, { ...given!, answer: { text: head } });
  if (one !== undefined && other !== undefined && others.length === 0 && comparing.test(head)) {
    const { t, money } = talk.listener.basis;
    const apart = money.ofRials(Math.abs(one - other));
    return tells(t(`اختلافشان ${apart} است.`, `The difference is ${apart}.`, `الفرق ${apart}.`), last);
  }
  // "این ماه هنوز چیزی ثبت نشده است": then nothing can be held against the other month.
  if (given?.answer && comparing.test(last.turn.question)) return tells(given.answer.text, last);
  // "درآمد آذر" and then "خرجش"
  const [turn, before] = talk.turns;
  const flows = new Map([turn, before].map((one) => [one?.intent, one]));
  const [came, went] = [flows.get('earned'), flows.get('spent')].map(
    (one) => one && firstSum(talk, givenAt(talk, one)),
  );
  return gap.test(text) && turn!.before.length > 0 && came && went ? betweenFlows(talk, last, came, went) : undefined;
};
