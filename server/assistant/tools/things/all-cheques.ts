// Of the cheques together: those that bounced, and all that are still open, whichever way their money goes.
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Chek } from '#core/model/records/chek.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import { dayOfCheque, inRialsOf } from '../due-query.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, saidWith } from './thing.ts';

/**
 * Sorts into a new array, so the lists handed in keep their order, and makes one line of each
 * cheque, the earliest due day first. Open, bounced and cashed cheques all pass through here.
 */
function linesOf(basis: Basis, cheques: readonly Chek[]): string {
  const { t, money } = basis;
  return listed(
    cheques
      .toSorted((a, b) => Date.parse(a.tarikhSarRasid) - Date.parse(b.tarikhSarRasid))
      .map((cheque) => {
        const name = chequeName(cheque);
        const whose = isChequeReceived(cheque)
          ? t(`از «${name}»`, `From “${name}”`, `من «${name}»`)
          : t(`به «${name}»`, `To “${name}”`, `إلى «${name}»`);
        // The amount stays in the cheque's own currency. A settled cheque shows its bare date,
        // while an open one shows what dayOfCheque tells of its day.
        return `${whose}: ${money.own(cheque.mablagh, cheque.currencyId)}${t('، ', ', ', '، ')}${isChequeSettled(cheque) ? formatJalaliDateShort(cheque.tarikhSarRasid, basis.now, basis.language) : dayOfCheque(basis, cheque)}`;
      }),
  );
}

/** "چکایی که داریم", and not "چک داریم؟" */
const plural = /(?:ها|ا)(?:ی|یی|م|مون)?$|s$/;

/**
 * The space is optional, so joined and split spellings both match, and nothing has to follow the
 * stem: "نقد نشدن" is found as well as "نقد نشد".
 */
const uncashed = /(?:پاس|وصول|نقد)\s?نشد|\b(?:not cashed|uncashed|not cleared|uncleared)\b/u;

/**
 * Answers for the cheques as a group and returns undefined when the question is about something
 * narrower. The need strings of the facts follow the syntax that needsOf reads: a bare mark is
 * required, "?" allows one, "!" forbids one and "/" separates alternatives.
 */
export function findAllCheques(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, recordsOf } = basis;
  const word = saidWith(sayings, 'cheques');
  // "نقد نشده" is no purse.
  const asked = new Set(sayings.flatMap(({ said }) => said));
  // "۱۰ روز دیگه چکی نیست؟" asks of all days until then.
  const isUntil = /(?:روز|هفته)\s(?:دیگه|دیگر|آینده)/u.test(reading.text);
  // A period that has an ahead reading is taken by that one. With isUntil, a start in the future
  // is pulled back to today: ten days from day 100 gives days 100 up to the old end, and not day
  // 110 alone.
  const periods = reading.times.map(({ period: own }) => {
    const { from, to } = own.ahead ?? own;
    return { from: isUntil && +from > basis.now ? startOfDay(basis.now) : from, to };
  });
  // Pieces that a saying has already claimed do not count. The set compares objects by identity,
  // which works because sayings hold the very pieces of the reading.
  const others = reading.pieces.filter((piece) => !asked.has(piece)).length + reading.amounts.length;
  // A leftover name or amount means one particular cheque or another thing, and a single period
  // that is already over is enough to decline.
  if (word.length === 0 || others > 0 || periods.some(({ to }) => +to <= basis.now)) return;
  // The end of a saying is exclusive, so its last word, the one that carries the plural ending,
  // sits at to - 1.
  const isSeveral = word.some(({ to }) => plural.test(reading.words[to - 1]!.word));
  const all = recordsOf('chek', Chek);
  // Bounced cheques are not narrowed by the periods, unlike the open and cashed ones below.
  const bounced = all.filter(({ vaziat }) => vaziat === 'bargashti');
  // "چه چک‌هایی در دی سررسید می‌شود": of both kinds.
  const isThen = ({ tarikhSarRasid }: Chek) =>
    periods.length === 0 ||
    periods.some(
      ({ from, to }) => dayNumber(tarikhSarRasid) >= dayNumber(from) && dayNumber(tarikhSarRasid) < dayNumber(to),
    );
  // Without a period isThen accepts every cheque, so open ones whose day has passed are listed
  // too.
  const open = all.filter((cheque) => !isChequeSettled(cheque) && isThen(cheque));
  // Returns a function, so the filtering waits until the fact is told. A side with no open cheques
  // gives undefined instead of an empty list.
  const side = (isReceived: boolean) => () => {
    const those = open.filter((cheque) => isChequeReceived(cheque) === isReceived);
    return those.length > 0 ? linesOf(basis, those) : undefined;
  };
  // "فقط اونایی که باید بدیم" after all of them.
  const ofSide: readonly Fact[] = question.args.isSame
    ? [
        ['must/dues/issued ?must ?dues ?issued ?list', side(false)],
        ['toMe/collect/arrives/got ?toMe ?collect ?arrives ?got ?must ?list', side(true)],
      ]
    : [];
  // "چه چک‌هایی باید پرداخت کنیم"
  const isToPay = /باید/.test(reading.text);
  // Cheques may be in different currencies, so each is converted to rials before adding, and the
  // total is formatted from rials. The lines beneath keep their own currencies.
  const summed = (isReceived: boolean) => () => {
    const those = open.filter((cheque) => isChequeReceived(cheque) === isReceived);
    const total = basis.money.ofRials(those.reduce((sum, cheque) => sum + chequeInRials(cheque, inRialsOf(basis)), 0));
    return those.length > 0
      ? [t(`روی هم ${total}.`, `${total} altogether.`, `${total} إجمالًا.`), linesOf(basis, those)].join('\n\n')
      : undefined;
  };
  // The incoming sum needs a word for the total and one for receiving. The outgoing sum is offered
  // when at least two periods are named, and any word for receiving rules it out.
  const sums: readonly Fact[] = [
    // "جمع چک‌های دریافتی"
    ['total toMe/got/collect ?own ?sum ?list ?total !issued', summed(true)],
    // "جمع چک‌های پرداختی دی و بهمن"
    ...(periods.length > 1
      ? ([['sum/total ?sum ?total ?dues ?must ?issued ?own ?may ?list !toMe !got !collect', summed(false)]] as const)
      : []),
  ];
  // "از کی چک دارم"
  const ofThem: readonly Fact[] = [['since own ?list', side(true)], ...sums];
  // Only the state vosul_shode counts as cashed here; a cheque in another state is left out even
  // if it counts as settled.
  const cashed = all.filter((cheque) => cheque.vaziat === 'vosul_shode' && isThen(cheque));
  const ofCashed: readonly Fact[] = /(?:پاس|وصول|نقد)\s?(?:شد|کرد)/.test(reading.text)
    ? [
        [
          'settled/collect ?settled ?collect ?list ?which ?howMany ?own ?count !when !sum !must',
          () =>
            cashed.length > 0
              ? linesOf(basis, cashed)
              : periods.length > 0
                ? t(
                    'در آن مدت چکی وصول نشده است.',
                    'No cheque was cashed in that time.',
                    'لم يُصرف أي شيك في تلك المدة.',
                  )
                : t('هنوز چکی وصول نشده است.', 'No cheque has been cashed yet.', 'لم يُصرف أي شيك بعد.'),
        ],
      ]
    : [];
  // "از چکایی که گرفتیم کدوما نقد نشدن"
  const isOfReceived = saidWith(sayings, 'got', 'toMe').length > 0;
  // With neither a word for paying nor one for receiving, both directions are told. If both are
  // said, isToPay wins in the filter below: a received cheque gives true !== true and drops out,
  // an issued one gives false !== true and stays.
  const isOfBoth = !isToPay && !isOfReceived;
  // Shared by the uncashed fact and the general list, so both choose the direction and word an
  // empty result in the same way.
  const toldOpen = () =>
    open.length > 0
      ? linesOf(
          basis,
          open.filter((cheque) => isOfBoth || isChequeReceived(cheque) !== isToPay),
        )
      : periods.length > 0
        ? t('در آن مدت چکی سررسید نمی‌شود.', 'No cheque falls due in that time.', 'لا شيكات تستحق في تلك المدة.')
        : t('چک بازی نداری.', 'You have no open cheques.', 'لا شيكات مفتوحة لديك.');
  // "چکای وصول نشده کدومان"
  const ofUncashed: readonly Fact[] = uncashed.test(reading.text)
    ? [['settled/collect/not ?settled ?collect ?not ?list ?which ?howMany ?own ?count ?got !when !sum !must', toldOpen]]
    : [];
  // The narrower facts stand before the general list at the end. That list takes "own" as
  // sufficient only for a plural, so asking for the cheques we have lists them, while asking
  // whether there is a cheque does not by that word alone.
  const facts: readonly Fact[] = [
    ...ofUncashed,
    ...ofThem,
    ...ofSide,
    ...ofCashed,
    [
      'bounced ?own ?list ?howMany ?count ?which',
      () =>
        bounced.length > 0
          ? linesOf(basis, bounced)
          : t('هیچ چکی برگشت نخورده است.', 'No cheque has bounced.', 'لم يُردّ أي شيك.'),
    ],
    [
      `list/fate/not/all/which${isSeveral ? '/own' : ''} !bounced !issued !toMe !collect !paid !owed !next !most !sum !can !enough !late !must !how ?own ?dues ?settled ?list ?all ?not ?which`,
      toldOpen,
    ],
  ];
  const title = t('چک‌ها', 'Cheques', 'الشيكات');
  return {
    things: [{ title, route: '/app/chek', facts }],
    source: 'list_cheques',
    said: [...word.flatMap(({ said }) => said), ...reading.times],
  };
}
