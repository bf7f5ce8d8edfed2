// The form of an alert, filled in: what is to be watched, and at which figure to speak up.
import { isPast } from '#core/model/alerts/condition.ts';
import { awaitedText, watchedText } from '#core/model/alerts/wording.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { readAmount } from '#core/model/money.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { watchedAt } from '#server/features/alerts/values.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import { isAccount } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { monthOf } from '../filed-under.ts';
import { figuresIn, nearest } from './figures.ts';
import { isOfBalance, isOfSpending, watchIn } from './watch.ts';

/**
 * Turns a sentence that asks to be told of a change into an answer that leads to the alert form,
 * already filled in; nothing is stored here. watchIn reads whether a watch is wanted and in which
 * direction, sourceIn settles what is watched, and watchedAt gives its present name and value.
 * alertWanted reads the figure or percent against that value to get a condition and a threshold,
 * then compares them with the alerts already held. Where no watch, source or present value is
 * found it gives undefined, mostly before the question is taken.
 */
interface Source {
  readonly manba: string;
  readonly marjaId: string;
}

const quarter = 90;
/** "اگه موجودی زیر ۵ میلیون رفت": of the account from which most is paid. */
function dailyAccount({ basis: { db, owner, now } }: Question): string | undefined {
  // The window closes at the start of tomorrow, so what was paid today counts. Expenses without a
  // bank account are dropped here, which is what allows the `!` in the grouping below.
  const paid = transactionsBetween(db, owner, startOfDay(now, -quarter), startOfDay(now, 1)).filter(
    ({ transactionType, hesabBankiId }) => transactionType === 'hazine' && hesabBankiId,
  );
  const accounts = [...Map.groupBy(paid, ({ hesabBankiId }) => hesabBankiId!)];
  // Payments are counted, not summed: three small ones outweigh a single large one. The sort is
  // stable, so of two accounts with equal counts the one met first wins; with no payments the
  // result is undefined.
  return accounts.sort(([, a], [, b]) => b.length - a.length)[0]?.[0];
}

/** "رفت" is only a part of "رفت‌وآمد". */
const isNamed = ({ named }: Piece) => named.length > 0;

/** "موجودی خرج خانه" is an account, "دلار" a price, and "رستوران" what goes there in a month. */
function sourceIn(question: Question): Source | undefined {
  const { reading } = question;
  const isOfAccount = isOfBalance(reading);
  const account = reading.pieces.find((piece) => isAccount(reading, piece));
  // Full names hide the partial ones of the same piece: parts are looked at only where it has no
  // full name. The first hit in the order of the sentence wins.
  const named = (kind: 'asset' | 'account' | 'category') =>
    reading.pieces
      .flatMap((piece) => (piece.named.length > 0 ? piece.named : piece.parts))
      .find((one) => one.kind === kind);
  // Talk of a balance rules out a price, so an asset named in such a sentence is passed over.
  const asset = isOfAccount ? undefined : named('asset');
  if (asset) return { manba: 'daraei_gheymat', marjaId: asset.id };
  const held = account ? [...account.named, ...account.parts].find(({ kind }) => kind === 'account') : undefined;
  if (held) return { manba: 'hesab_mojodi', marjaId: held.id };
  // The account most paid from is a fallback for when no piece is named in full; otherwise it
  // would win over a category that was named, which is only tried after it.
  const daily = isOfAccount && !reading.pieces.some(isNamed) ? dailyAccount(question) : undefined;
  if (daily) return { manba: 'hesab_mojodi', marjaId: daily };
  const category = named('category');
  return category && { manba: 'kharj_daste', marjaId: category.id };
}

const percents = /^(?:درصد|percent|بالم(?:ئ|ی)ه|%|٪)/;
const alarm = /^(?:هشدار|الارم)/;
/** "هشدار دلار رو بکن ۱۶۵": the one that there is. */
const isOfOwn = ({ reading: { words } }: Question): boolean => {
  const at = words.findIndex(({ word }) => alarm.test(word));
  // In the example `at` is 0 and the three words after it are "دلار", "رو" and "بکن", so it holds.
  // Without the check of `at`, a miss of -1 would search the first three words of the sentence.
  return at >= 0 && words.slice(at + 1, at + 4).some(({ word }) => /^(?:رو|را)$/.test(word));
};

export function alertWanted(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, db, owner, now, language, currency, money, recordsOf } = basis;
  const watch = watchIn(reading);
  const source = watch && sourceIn(question);
  if (watch && !source && isOfSpending(reading)) {
    question.takeAll();
    return {
      text: t(
        'هشدار خرج برای یک دسته است، نه برای همه‌ی خرج‌ها. بگو کدام دسته، مثلاً «خرج رستوران از ۴ میلیون رد شد خبرم کن».',
        'An alert watches the spending of one category, not all of it. Say which one, such as “tell me when restaurants pass 4 million”.',
        'التنبيه يراقب مصروف فئة واحدة لا المصروف كله. قل أي فئة، مثل «أخبرني إذا تجاوزت المطاعم ٤ ملايين».',
      ),
      links: [{ title: t('هشدارها', 'Alerts', 'التنبيهات'), route: '/app/hoshdar' }],
    };
  }
  const watched = source && watchedAt(db, owner, source.manba, source.marjaId, now);
  if (!watch || !source || !watched) return;
  question.takeAll();
  const { value } = watched;
  const name = source.manba === 'daraei_gheymat' ? tradedName(watched.name, language) : watched.name;
  // The amount a figure is read against: for a category what monthOf gives, or the present value
  // where that is zero or absent.
  const usual = source.manba === 'kharj_daste' ? monthOf(basis, source.marjaId) || value : value;
  const [figure] = figuresIn(reading, { from: 0, to: reading.words.length });
  // `to` is the place of the word after the number, so "۵ درصد" gives 5. A number that ends the
  // sentence has no such word and is no percent.
  const percent = reading.counts.find(({ to }) => percents.test(reading.words[to]?.word ?? ''))?.value;
  const isOpen = !figure && percent === undefined;
  const isRelative = isOpen || percent !== undefined;
  const astane = percent ? String(percent) : figure ? String(nearest(figure, usual)) : '';
  // Where either direction will do, a price target under the present price waits for a fall: at
  // 165, a target of 150 gives `kamtar` and one of 180 gives `bishtar`.
  const isToFall = watch.isEitherWay && !isRelative && source.manba === 'daraei_gheymat' && readAmount(astane) < value;
  const isBelow = watch.isBelow || isToFall;
  // A sentence with neither figure nor percent counts as relative too, so its form opens on `oft`
  // or `roshd` with the threshold left blank.
  const shart = isBelow ? (isRelative ? 'oft' : 'kamtar') : isRelative ? 'roshd' : 'bishtar';
  const alert = { ...source, shart, astane };
  const present = money.ofRials(value);
  const subject = watchedText(t, source.manba, name);
  const query = new URLSearchParams({ new: source.manba, of: source.marjaId, when: shart, at: astane });
  const links = [{ title: t('هشدار جدید', 'New alert', 'تنبيه جديد'), route: `/app/hoshdar?${query}` }];
  const writer = { t, language, currency };
  if (isOpen)
    return {
      text: t(
        `${subject} الان ${present} است. فرم هشدار را باز کن و بگو با چند درصد تغییر خبرت کنم.`,
        `${subject} is ${present} now. Open the form and say after how many percent to tell you.`,
        `${subject} الآن ${present}. افتح النموذج وحدد بعد كم بالمئة أخبرك.`,
      ),
      links,
    };
  const awaited = awaitedText(alert, name, writer);
  // The threshold is no part of this match: an active alert on the same thing and condition is
  // found even at another figure, and isSame then tells the two cases apart by number, not by
  // spelling.
  const held = recordsOf('hoshdar', Hoshdar).find(
    (one) => one.faal && one.manba === alert.manba && one.marjaId === alert.marjaId && one.shart === shart,
  );
  const toAlerts = [{ title: t('هشدارها', 'Alerts', 'التنبيهات'), route: '/app/hoshdar' }];
  const isSame = held && readAmount(held.astane) === readAmount(astane);
  if (held && !isSame && isOfOwn(question))
    return {
      text: t(
        `هشدار «${held.onvan}» را در صفحه‌ی هشدارها باز کن و ${money.ofRials(readAmount(astane))} بگذار.`,
        `Open the alert “${held.onvan}” on the page of alerts and set ${money.ofRials(readAmount(astane))}.`,
        `افتح التنبيه «${held.onvan}» في صفحة التنبيهات وضع ${money.ofRials(readAmount(astane))}.`,
      ),
      links: toAlerts,
    };
  // Asked before isPast, so an alert that is held already is named as such even when its figure
  // has been reached.
  if (isSame)
    return {
      text: t(
        `این هشدار را داری: وقتی ${awaited}، خبرت می‌کنم.`,
        `You have this alert: you are told when ${awaited}.`,
        `لديك هذا التنبيه: أُخبرك عندما ${awaited}.`,
      ),
      links: toAlerts,
    };
  // "طلا اگه ارزون شد خبرم کن، گرمی زیر ۱۵ میلیون" is already so.
  if (!isRelative && isPast(shart, value, readAmount(astane)))
    return {
      text: t(
        `همین حالا هم هست: ${subject} الان ${present} است. برای عددی دیگر فرم هشدار را باز کن.`,
        `It is there already: ${subject} is ${present} now. For another figure, open the form of an alert.`,
        `تحقق ذلك بالفعل: ${subject} الآن ${present}. ولرقم آخر افتح نموذج التنبيه.`,
      ),
      links,
    };
  return {
    text: t(
      `هشدارش را پر کرده‌ام: باز کن و ذخیره‌اش کن تا وقتی ${awaited}، خبرت کنم. الان ${present} است.`,
      `I filled in the alert: open it and save, and you are told when ${awaited}. It is ${present} now.`,
      `ملأت التنبيه: افتحه واحفظه لأخبرك عندما ${awaited}. الآن ${present}.`,
    ),
    links,
  };
}
