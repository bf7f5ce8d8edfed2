// What the market did lately, and baskets of assets by how much they move.
import { formatPercent, withSign } from '#core/model/format.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { openAlertForm } from '#features/alerts/index.ts';
import { openPurchaseForm } from '#features/assets/index.ts';
import { type Basket, readBrief } from '../logic/suggestion.ts';

/**
 * The parts come and go on their own: market lines, baskets and the personal sentence each show
 * only when readBrief found them. The note at the foot hangs on the baskets alone. Its words come
 * from the payload, and the fixed sentence steps in when those are missing or empty. A line of
 * text is its own key and a basket goes by its risk, so both are expected to differ among
 * themselves.
 */
export function MarketBriefCard({ payload }: { payload: Doc }) {
  const t = useTexts();
  const { lines, baskets, personal, disclaimer } = readBrief(payload);
  return (
    <div className="flex flex-col gap-12">
      {lines.length > 0 && (
        <AppCard>
          <h3 className="mb-6 font-bold">{t('بازار این ماه', 'This month’s market', 'سوق هذا الشهر')}</h3>
          {lines.map((line) => (
            <p className="leading-[1.9]" key={line}>
              {line}
            </p>
          ))}
        </AppCard>
      )}
      {baskets.map((basket) => (
        <BasketCard basket={basket} key={basket.risk} />
      ))}
      {personal && <p className="font-bold">{personal}</p>}
      {baskets.length > 0 && (
        <p className="text-caption text-text-muted">
          {disclaimer ||
            t(
              'تحلیل از قیمت‌های گذشته است، نه پیش‌بینی.',
              'Analysis is based on past prices, not a forecast.',
              'التحليل مبني على أسعار سابقة، وليس تنبؤًا.',
            )}
        </p>
      )}
    </div>
  );
}

/**
 * Each pair holds the look of the chip and its name in Persian, English and Arabic, the order in
 * which t takes its texts. Without `as const` the arrays would widen and no longer fit the fixed
 * lengths of Risk.
 */
const safe = ['success', ['امن', 'Low risk', 'مخاطرة منخفضة']] as const;
const balanced = ['info', ['متعادل', 'Balanced', 'متوازن']] as const;
const volatile = ['warning', ['پرنوسان', 'Volatile', 'متقلب']] as const;
type Risk = readonly [variant: AppBadgeVariant, name: TextTriple];
/**
 * Two spellings lead to the same pair, so `amn` and `safe` give one and the same chip.
 */
const risks = { amn: safe, safe, moteadel: balanced, balanced, pornavasan: volatile, volatile };

/**
 * A change of null leaves the number out, while 0 counts as a rise and gets a plus. The sign is
 * put in front by hand and the amount goes through Math.abs, so -3.2 doesn't end up with two minus
 * signs. Both buttons open their forms without handing over anything of the basket.
 */
function BasketCard({ basket: { risk, label, items } }: { basket: Basket }) {
  const t = useTexts();
  const language = useLanguage();
  // For a known risk the name comes from the table and the basket's own label is not used. Any
  // other risk gets a neutral chip with the label, or with the risk itself when the label is
  // empty. It stands three times because t wants a text for each language.
  const [variant, name] = memberOf<Risk>(risks, risk) ?? ['neutral', [label || risk, label || risk, label || risk]];
  return (
    <AppCard>
      <div className="flex flex-col items-start gap-10">
        <StatusChip label={t(...name)} variant={variant} {...(variant === 'warning' && { icon: 'warning_amber' })} />
        {items.map((item) => (
          <div className="flex w-full items-baseline gap-x-8 text-body-small" key={item.name}>
            <span className="whole-words">{item.name}</span>
            {item.change !== null && (
              <b className={item.change < 0 ? 'text-danger' : 'text-success'}>
                {withSign(`${item.change < 0 ? '-' : '+'}${formatPercent(Math.abs(item.change), language, 2)}`)}
              </b>
            )}
            <span className="text-caption text-text-muted">{item.swing}</span>
          </div>
        ))}
        <div className="flex w-full flex-wrap gap-8 *:grow">
          <AppButton
            label={t('ثبت این دارایی', 'Record this asset', 'تسجيل هذا الأصل')}
            onPress={() => void openPurchaseForm()}
            size="sm"
            variant="light"
          />
          <AppButton
            label={t('دنبال کن', 'Follow it', 'تابعه')}
            onPress={() => void openAlertForm()}
            size="sm"
            variant="outline"
          />
        </div>
      </div>
    </AppCard>
  );
}
