// The profit of every asset, with what it came to in a year.
import { useAtomValue } from 'jotai';
import { yearlyReturn } from '#core/model/assets/returns.ts';
import { formatPercent, withSign } from '#core/model/format.ts';
import { portfolioProvider } from '#core/money/assets.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { type EarningHolding, earningsOf } from '../../logic/earnings.ts';
import { profitText } from '../texts.ts';
import { EarningRow } from './earning-row.tsx';

/**
 * Opens a sheet with the profit of the holdings. earningsOf turns the holdings of the current
 * portfolio into rows, and EarningRow draws each of them. YearlyReturn adds the yearly figure
 * below the name where there is one. The portfolio is read inside the sheet, so the rows follow it
 * while the sheet is open.
 */
export const showAllEarnings = () => showAppSheet<void>(() => <EarningsSheet />);

function EarningsSheet() {
  const t = useTexts();
  // Without a portfolio an empty list goes in, and the sheet has no rows.
  const earnings = earningsOf(useAtomValue(portfolioProvider)?.holdings ?? []);
  return (
    <AppSheetFrame title={profitText(t)}>
      <ul className="flex flex-col gap-4">
        {earnings.map((earning) => (
          <li key={earning.key}>
            <EarningRow
              detail={<YearlyReturn earning={earning} />}
              earning={earning}
              lead={<AssetIcon iconKey={earning.type.icon} kind={earning.type.category} size={28} />}
            />
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}

function YearlyReturn({ earning }: { earning: EarningHolding }) {
  const t = useTexts();
  const language = useLanguage();
  const percent = yearlyReturn(earning, useAtomValue(todayProvider));
  // Without a yearly figure the row keeps just its name and profit.
  if (percent === null) return null;
  // The decimal is dropped from 100 up, judged by size and not by sign: 12.34 keeps one, 250.4 and
  // -250.4 keep none.
  const size = formatPercent(Math.abs(percent), language, Math.abs(percent) < 100 ? 1 : 0);
  // The size was formatted without its sign, so the sign is put back here; 0 gets a plus.
  const text = withSign((percent >= 0 ? '+' : '-') + size);
  return (
    <span className="block text-caption text-text-muted">
      {t(`سالانه ${text}`, `${text} annualised`, `${text} سنويًا`)}
    </span>
  );
}
