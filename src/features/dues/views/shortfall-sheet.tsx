// The forecast that the accounts will not cover what falls due until the end of the month.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { docOf, numberOrNull, textOf } from '#core/model/json.ts';
import { isoText } from '#core/model/record.ts';
import { moneyProvider, serverTextProvider } from '#core/money/index.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { colorOf } from '#core/ui/theme/palette.ts';

/**
 * Used both when no sheet can be shown and by the sheet's main button, so the two ways end on the
 * same page.
 */
const toInstallments = () => goToRoute('/app/aghsat');

/** @param notice the notification that told it */
export function showCashShortfall(notice: unknown): unknown {
  // The notice is of unknown shape, so it and its payload are each read through docOf before a
  // field is taken from them.
  const { message, payload } = docOf(notice);
  const { shortfallRial, duesRial, balanceRial, monthEnd } = docOf(payload);
  const shortfall = numberOrNull(shortfallRial);
  // Only an unreadable shortfall skips the sheet. A shortfall of 0 is not null and still opens it.
  if (shortfall === null) return toInstallments();
  const store = appStore();
  // Formatter, texts and language are read from the store once, outside any component, so a sheet
  // that is already open keeps the wording it was opened with.
  const money = store.get(moneyProvider);
  const written = store.get(serverTextProvider);
  // Dues and balance fall back to 0, so in these rows a figure that could not be read looks the
  // same as a real zero.
  const figures = [
    { label: tr('کسری تا پایانِ ماه', 'Shortfall by month end', 'العجز حتى نهاية الشهر'), rials: shortfall },
    { label: tr('سررسیدها', 'Dues', 'المستحقات'), rials: numberOrNull(duesRial) ?? 0 },
    { label: tr('موجودی حساب‌ها', 'Account balance', 'رصيد الحسابات'), rials: numberOrNull(balanceRial) ?? 0 },
  ];
  // An empty text drops the whole row. An ISO date such as 2026-04-20 is written as 31 Farvardin
  // 1405 in English; other text goes through the same formatter as the message.
  const lastDay = textOf(monthEnd);
  const language = store.get(localeControllerProvider);
  const rows = [
    ...figures.map(({ label, rials }) => ({ label, value: money.ofRials(rials) })),
    ...(lastDay
      ? [
          {
            label: tr('پایانِ ماه', 'Month end', 'نهاية الشهر'),
            value: isoText(lastDay) ? formatJalaliDateLong(lastDay, language) : written(lastDay),
          },
        ]
      : []),
  ];
  return showAppSheet<void>((close) => (
    <AppSheetFrame title={tr('پیش‌بینیِ کسریِ نقدی', 'Cash shortfall forecast', 'توقُّع عجزٍ نقدي')}>
      <ExplainSheetBody
        accentColor={colorOf('danger')}
        headline={written(textOf(message))}
        icon="sentiment_dissatisfied"
        onPrimary={() => {
          // The sheet is closed before the route changes, so that it does not stay open over the
          // next page.
          close();
          toInstallments();
        }}
        primaryIcon="credit_card"
        primaryLabel={tr('مشاهده‌ی اقساط', 'View installments', 'عرض الأقساط')}
        rows={rows}
      />
    </AppSheetFrame>
  ));
}
