// Everything owned on home: what it is worth, how that moved today, and what it consists of.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { type Holding, kindTotalsOf } from '#core/model/assets/holdings.ts';
import { changeOfDay } from '#core/model/assets/returns.ts';
import { formatPercent } from '#core/model/format.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { WithTooltip } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { holdingsOnCard, settingsOf } from '../../logic/home-card.ts';
import { openPurchaseForm } from '../open.tsx';
import { totalValueText } from '../texts.ts';
import { Allocation } from './allocation.tsx';

/**
 * The card filters the portfolio once and hands the result to all its parts, so sum, change and
 * shares speak of the same assets. This limit holds for the list of holdings; the ring has its
 * own.
 */
const mostRows = 4;

/**
 * Goes through the states in order: not read yet, nothing owned, nothing left by the filter, and
 * only then the sums. A small card ends after the total; larger ones add the list or the ring, as
 * the settings say.
 */
export function AssetsHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  // As the other sums of home: a tick of the market redraws nothing here.
  const portfolio = useAtomValue(steadyPortfolioProvider);
  const settings = settingsOf(card.config);
  // Stands in for the card while the portfolio is read, with a height chosen by the size of the
  // card.
  if (!portfolio) return <SkeletonBar height={card.size === 'small' ? 82 : 190} radius={16} />;
  // The ring below compares this array with the portfolio's own by identity. If it is the same
  // one, the kinds already totalled are reused; if not, they are summed afresh for the chosen
  // assets.
  const holdings = holdingsOnCard(portfolio.holdings, settings);
  // Looks at the unfiltered list and must come before the next check, or someone without any
  // assets would read that the filter matches none.
  if (portfolio.holdings.length === 0) return <NoAssets />;
  if (holdings.length === 0) {
    return (
      <Line text={t('هیچ دارایی‌ای با این فیلتر نیست', 'No asset matches the filter', 'لا أصل يطابق عامل التصفية')} />
    );
  }
  // The base for each share in the list. With a filter on, a holding of 25 beside others worth 75
  // shows 25 percent, whatever else is owned.
  const value = holdings.reduce((sum, holding) => sum + holding.value, 0);
  return (
    <AppCard onPress={() => void pushRoute('/app/daraei')} padding="flex flex-col gap-12 p-14">
      <Total holdings={holdings} value={value} />
      {card.size !== 'small' &&
        (settings.view === 'holdings' ? (
          <div className="flex flex-col gap-10">
            {holdings.slice(0, mostRows).map((holding) => (
              <Row holding={holding} key={holding.key} share={value > 0 ? holding.value / value : 0} />
            ))}
          </div>
        ) : (
          <Allocation
            holdings={holdings}
            kinds={holdings === portfolio.holdings ? portfolio.kinds : kindTotalsOf(holdings)}
          />
        ))}
    </AppCard>
  );
}

/**
 * Without an action the line is text alone; the action is only a label, as the press belongs to
 * the whole card.
 */
interface LineProps {
  text: string;
  action?: string;
  onPress?: () => void;
}

const Line = ({ text, action, onPress }: LineProps) => (
  <AppCard onPress={onPress} variant="soft">
    <span className="flex flex-wrap items-center gap-10 text-body">
      <Icon className="text-primary" name="savings" size={20} />
      <span className="min-w-0 grow text-text-muted">{text}</span>
      {action && <span className="font-bold text-primary">{action}</span>}
    </span>
  </AppCard>
);

/**
 * The invitation to add an asset appears only to those who may create one; others read the same
 * sentence without anything to press.
 */
function NoAssets() {
  const t = useTexts();
  const text = t('هنوز دارایی‌ای اضافه نکرده‌ای', 'You haven’t added any assets yet', 'لم تُضف أي أصول بعد');
  if (!useAtomValue(permissionSetProvider).allows('daraei_create')) return <Line text={text} />;
  return (
    <Line action={t('افزودن دارایی', 'Add asset', 'إضافة أصل')} onPress={() => void openPurchaseForm()} text={text} />
  );
}

/**
 * Just below 1, so that rounding in a sum of fractions does not pass for a gap. A coverage of
 * 0.9995 counts as complete, 0.98 brings the hint.
 */
const allOfIt = 0.999;

/**
 * Shows the sum beside the change of the day. Holdings without a current price are not part of
 * that percentage, and when the coverage shows such a gap the badge gets a tooltip that says so.
 */
function Total({ holdings, value }: { holdings: readonly Holding[]; value: number }) {
  const t = useTexts();
  const money = useMoney();
  const { percent, coverage } = changeOfDay(holdings, now());
  // Made once, as both branches below show the same badge, either bare or inside the tooltip.
  const badge = <DeltaBadge compact percent={percent} />;
  return (
    <div className="flex flex-wrap items-center gap-x-10 gap-y-4">
      <span className="min-w-0 flex-1 basis-[9rem]">
        <span className="block text-caption text-text-muted">{totalValueText(t)}</span>
        <KeyFigure of="card" text={money.ofRials(value)} />
      </span>
      {coverage < allOfIt ? (
        <WithTooltip
          label={t(
            'این درصد فقط دارایی‌هایی را می‌شمارد که قیمت روز دارند.',
            'This percentage only covers the holdings that have a current price.',
            'تشمل هذه النسبة فقط الأصول التي لها سعر حالي.',
          )}
        >
          {badge}
        </WithTooltip>
      ) : (
        badge
      )}
    </div>
  );
}

/**
 * Takes the share from outside because a single holding does not know the sum it is part of.
 */
function Row({ holding, share }: { holding: Holding; share: number }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { type, value } = holding;
  // The share arrives as a fraction and is shown as a percentage: 0.25 becomes 25.
  const part = formatPercent(share * 100, language);
  return (
    <span className="flex items-center gap-8">
      <AssetIcon iconKey={type.icon} kind={type.category} size={28} />
      <span className="whole-words">
        <span className="line-clamp-2 text-body font-bold">{type.name}</span>
        <span className="block text-caption text-text-muted">
          {t(`${part} سبد`, `${part} of portfolio`, `${part} من المحفظة`)}
        </span>
      </span>
      <span className="flex flex-col items-end gap-2">
        <Amount className="text-body font-bold" text={money.ofRials(value, { compact: true })} />
        <DeltaBadge compact percent={type.change24hPct} />
      </span>
    </span>
  );
}
