// What the page warns of: accounts that will not hold enough, a heavy month to come, installments that take much of the
// income.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatPercent, localizedDigits } from '#core/model/format.ts';
import type { AccountShortfall } from '#core/model/installments/account-shortfalls.ts';
import { type InstallmentPressure, pressureLevelOf } from '#core/model/installments/pressure.ts';
import { formatJalaliDateLong, jalaliMonthName, yearMonthOf } from '#core/model/jalali.ts';
import { useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import type { HeavyMonth } from '../../logic/heavy-month.ts';
import { isFeatureVisible, isSnoozed } from '../../logic/page-prefs.ts';
import { paymentCountText, pressureText, pressureTitle } from '../../logic/texts.ts';
import { heavyMonthTip, pressureTip, shortfallTip } from '../../logic/tips.ts';
import { accountShortfallsProvider, heavyMonthProvider, installmentPressureProvider } from '../../store/figures.ts';
import { installmentPagePrefsProvider } from '../../store/page-prefs.ts';
import { openPressure } from '../tools/open-tools.tsx';
import { TipCard } from './tip-card.tsx';

/**
 * Turns the page's computed figures into at most four tip cards: two account shortfalls, one heavy
 * month and one for pressure. Tips decides what is shown, and the three components below it only
 * word and link what they are given. The tip made for the snooze check and the one handed to
 * TipCard come from the same function with the same input. This must stay so, because closing a
 * card stores its key and situation, and the check has to find them again.
 */
const mostShortfalls = 2;

export function Tips() {
  const prefs = useAtomValue(installmentPagePrefsProvider);
  const today = useAtomValue(todayProvider);
  // Hidden shortfalls are removed before the list is cut to its limit. With A, B and C short, A
  // and B are shown; closing A leaves B and C.
  const shortfalls = useAtomValue(accountShortfallsProvider).filter((found) => !isSnoozed(prefs, shortfallTip(found)));
  const heavyMonth = useAtomValue(heavyMonthProvider);
  const pressure = useAtomValue(installmentPressureProvider);
  // The month must exist, be switched on in the preferences and not be hidden. The check for
  // existence also lets TypeScript treat heavyMonth as present where showsMonth holds.
  const showsMonth =
    heavyMonth && isFeatureVisible(prefs, 'heavyMonth') && !isSnoozed(prefs, heavyMonthTip(heavyMonth));
  // A calm level gives no tip at all. The tip is made from the day and not from the figure, so the
  // pressure value is no part of what is passed to the snooze check.
  const showsPressure =
    pressure &&
    pressureLevelOf(pressure) !== 'calm' &&
    isFeatureVisible(prefs, 'pressure') &&
    !isSnoozed(prefs, pressureTip(today));
  // Without this the page would keep an empty container. It stands after all the hooks, which
  // React needs to run in the same order on every render.
  if (shortfalls.length === 0 && !showsMonth && !showsPressure) return null;
  return (
    <div className="flex flex-col gap-10">
      {shortfalls.slice(0, mostShortfalls).map((shortfall) => (
        <ShortfallTip key={shortfall.accountId} shortfall={shortfall} />
      ))}
      {showsMonth && <HeavyMonthTip month={heavyMonth} />}
      {showsPressure && <PressureTip pressure={pressure} />}
    </div>
  );
}

/**
 * Words one shortfall: what the account holds, what is missing, and the payments that cause it.
 * Pressing it opens the account, whose id is encoded because it becomes a part of the path.
 */
function ShortfallTip({ shortfall }: { shortfall: AccountShortfall }) {
  const { accountId, balance, missing, dues, total: due } = shortfall;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // An account that is not in the map gets a general word in place of its name.
  const name = useAtomValue(bankAccountsByIdProvider).get(accountId)?.name ?? t('حساب', 'Account', 'حساب');
  const [held, short, total] = [balance, missing, due].map((rials) => money.ofRials(rials));
  // The last due gives the "by" date, so this relies on dues being in date order and holding at
  // least one entry.
  const date = formatJalaliDateLong(dues.at(-1)!.date, language);
  return (
    <TipCard
      icon="account_balance_wallet"
      onPress={() => void pushRoute(`/app/accounts/${encodeURIComponent(accountId)}`)}
      tip={shortfallTip(shortfall)}
      title={t(`موجودی حساب «${name}» کافی نیست`, `Not enough balance in “${name}”`, `رصيد حساب «${name}» غير كافٍ`)}
      variant="warning"
    >
      <p className="font-bold">
        {t(`موجودی ${held}؛ ${short} کم داری`, `Balance ${held}; ${short} short`, `الرصيد ${held}؛ ينقصك ${short}`)}
      </p>
      <p>
        {t(
          `${dues.length} پرداخت تا ${date} • جمعاً ${total}`,
          `${paymentCountText(t, dues.length)} by ${date} • ${total} total`,
          `${dues.length} دفعات حتى ${date} • المجموع ${total}`,
        )}
      </p>
    </TipCard>
  );
}

/**
 * Compares the installments and cheques of one month with a usual month and links to the report,
 * if the person may see it; otherwise the card cannot be pressed.
 */
function HeavyMonthTip({ month }: { month: HeavyMonth }) {
  const { installmentsTotal, chequesTotal, paymentCount, usualMonthTotal } = month;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const thisYear = yearMonthOf(useAtomValue(todayProvider)).year;
  const mayOpen = useAtomValue(permissionSetProvider).allows('aghsat_report_summary');
  // The year is named only when it differs from the current Jalali year: in 1404, a month of 1404
  // stands alone, while one of 1405 gets " 1405" after it.
  const year = month.year === thisYear ? '' : ` ${localizedDigits(String(month.year), language)}`;
  const name = `${jalaliMonthName(month.month, language)}${year}`;
  const total = installmentsTotal + chequesTotal;
  const amount = money.ofRials(total);
  // The share above the usual, not the ratio itself: 13 million against a usual 10 million gives
  // (1.3 - 1) * 100 = 30 percent.
  const above = formatPercent((total / usualMonthTotal - 1) * 100, language);
  return (
    <TipCard
      icon="trending_up"
      onPress={mayOpen ? () => void pushRoute('/app/aghsat/report') : undefined}
      tip={heavyMonthTip(month)}
      title={t(`${name} ماه سنگینی است`, `${name} is a heavy month`, `${name} شهر ثقيل`)}
    >
      {t(
        `${paymentCount} پرداخت • ${amount}؛ ${above} بیشتر از ماه‌های معمول`,
        `${paymentCountText(t, paymentCount)} • ${amount}; ${above} above a usual month`,
        `${paymentCount} دفعات • ${amount}؛ أكثر بـ ${above} من الشهر المعتاد`,
      )}
    </TipCard>
  );
}

/**
 * Tips renders this only when the level is not calm, so two colours are enough: danger for heavy
 * and warning for what remains.
 */
function PressureTip({ pressure }: { pressure: InstallmentPressure }) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  return (
    <TipCard
      icon="speed"
      onPress={() => void openPressure()}
      tip={pressureTip(today)}
      title={pressureTitle(t)}
      variant={pressureLevelOf(pressure) === 'heavy' ? 'danger' : 'warning'}
    >
      {pressureText(t, language, pressure)}
    </TipCard>
  );
}
