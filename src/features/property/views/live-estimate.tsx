// What the property in the form would bring, once somebody asks.
import { useAtom } from 'jotai';
import { type ReactNode, useState } from 'react';
import { Amount, KeyFigure, usePlainMoney } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { colorOf, type ReadableColor, tintOf } from '#core/ui/theme/palette.ts';
import type { Estimate } from '../logic/estimate.ts';
import type { Spot } from '../logic/spot.ts';
import { estimateFor } from '../store/estimates.ts';
import { basedOnText, estimateAnewText, estimatedWorthText, estimateText, tooFewText } from './texts.ts';

/**
 * Everything the estimate depends on. The values are passed on to estimateFor one by one, so a new
 * field has to be added there and in the request too.
 */
interface Estimated {
  spot: Spot;
  area: string;
  propertyType: string;
  yearBuilt: number | null;
  currencyId: string | null;
}

/** Another place, size, type or currency is another question, for which it needs another key. */
export function LiveEstimate(property: Estimated) {
  const t = useTexts();
  // Holds the property as it was when the button was pressed. Later changes of the props do not
  // reach the answer below: if the area goes from 80 to 90 under the same key, the estimate for 80
  // stays on screen.
  const [asked, setAsked] = useState<Estimated>();
  if (asked) return <Answer {...asked} />;
  return (
    <AppButton
      fullWidth
      icon="auto_graph"
      label={t('برآورد قیمت بازار', 'Estimate the market price', 'تقدير سعر السوق')}
      onPress={() => setAsked(property)}
      size="md"
      variant="light"
    />
  );
}

/**
 * Mounted only after the press, so that nothing is asked of the server while somebody is still
 * filling in the form. It then shows a failure, the wait, or one of the estimate's states.
 */
function Answer({ spot: { latitude, longitude }, area, yearBuilt, propertyType, currencyId }: Estimated) {
  const t = useTexts();
  const provider = estimateFor(latitude, longitude, area, yearBuilt, propertyType, currencyId);
  const [{ value: estimate, error }, ask] = useAtom(provider);
  // Tested before the value, so an error replaces an estimate that was already there.
  if (error) {
    return (
      <Panel icon="cloud_off" tone="warning">
        {t('برآورد فعلاً در دسترس نیست', 'No estimate is available right now', 'التقدير غير متاح حاليًا')}
      </Panel>
    );
  }
  // Neither an error nor a value means that the first answer is still on its way.
  if (!estimate) {
    return <Panel tone="primary">{t('در حال برآورد قیمت…', 'Estimating the price…', 'جارٍ تقدير السعر…')}</Panel>;
  }
  if (estimate.state === 'ready') {
    // Writing 'now' to the provider is how the same question is put again. The values in it stay
    // those of the first press.
    return <Found currencyId={currencyId} estimate={estimate} onAskAgain={() => void ask('now')} />;
  }
  if (estimate.state === 'tooFew') {
    return (
      <Panel icon="search_off" tone="neutral">
        {tooFewText(t)}
      </Panel>
    );
  }
  // What remains, such as 'pending', is an answer without figures yet. It differs from the wait
  // above: the request is over, and the server is still gathering data.
  return (
    <Panel
      detail={t(
        'داده‌ی این محدوده در حال جمع‌آوری است؛ کمی بعد دوباره سر بزن.',
        'Data for this area is being gathered. Come back a little later.',
        'تُجمع بيانات هذه المنطقة الآن. عد بعد قليل.',
      )}
      icon="hourglass_empty"
      tone="info"
    >
      {t('در حال برآوردگیری…', 'Estimating…', 'جارٍ التقدير…')}
    </Panel>
  );
}

interface PanelProps {
  tone: ReadableColor;
  /** A spinner without one. */
  icon?: IconName;
  /**
   * Stands in a smaller line of its own below the message, and takes no room when left out.
   */
  detail?: string;
  children: ReactNode;
}

/**
 * The role of status lets screen readers announce the message when it changes, without moving the
 * focus.
 */
const Panel = ({ tone, icon, detail, children }: PanelProps) => (
  <div className="rounded-20 border p-14" role="status" style={lookOf(tone)}>
    <p className="flex items-center gap-10 text-body font-bold">
      {icon ? <Icon color={colorOf(tone)} name={icon} size={20} /> : <BusySpinner size={18} />}
      {children}
    </p>
    {detail && <p className="pt-6 text-caption text-text-secondary">{detail}</p>}
  </div>
);

/**
 * Shared with the card of a found estimate, so that notices and results keep the same frame. Panel
 * may use it above its definition because it is called only when rendering.
 */
const lookOf = (tone: ReadableColor) => ({
  background: tintOf(colorOf(tone), 6),
  borderColor: tintOf(colorOf(tone), 25),
});

interface FoundProps {
  estimate: Estimate;
  currencyId: string | null;
  /**
   * Called only from the button that an expired estimate shows.
   */
  onAskAgain: () => void;
}

/**
 * Shows the total first, then the range from low to high, then the price per metre. The amounts
 * are labelled with the currency that was asked for, so it has to come from the same question as
 * the estimate. The button to ask again appears only once expiresAt has passed, and not at all
 * when that is undefined. The clock is read while rendering and no timer runs here, so an estimate
 * that expires on screen gets its button with the next render.
 */
function Found({ estimate, currencyId, onAskAgain }: FoundProps) {
  const { count, total, low, high, perMeter, expiresAt } = estimate;
  const t = useTexts();
  const money = usePlainMoney();
  return (
    <div className="rounded-20 border p-14" role="status" style={lookOf('primary')}>
      <div className="flex flex-wrap items-center gap-x-6 text-caption text-text-secondary">
        <Icon className="text-primary" name="auto_graph" size={16} />
        <h3 className="grow text-body font-bold text-text">{estimateText(t)}</h3>
        {basedOnText(t, count)}
      </div>
      <p className="pt-12 text-caption text-text-secondary">{estimatedWorthText(t)}</p>
      <KeyFigure className="text-primary" of="card" text={money.own(total, currencyId)} />
      <p className="flex flex-wrap gap-x-4 text-caption text-text-secondary">
        <Amount text={money.own(low, currencyId)} />–<Amount text={money.own(high, currencyId)} />
      </p>
      <p className="mt-10 flex flex-wrap justify-between gap-x-12 border-divider border-t pt-10 text-caption text-text-secondary">
        {t('قیمت هر متر منطقه', 'Price per m² in the area', 'سعر المتر في المنطقة')}
        <Amount className="text-body font-bold text-text" text={money.own(perMeter, currencyId)} />
      </p>
      {expiresAt !== undefined && expiresAt < now() && (
        <div className="pt-12">
          <AppButton
            fullWidth
            icon="refresh"
            label={estimateAnewText(t)}
            onPress={onAskAgain}
            size="md"
            variant="light"
          />
        </div>
      )}
    </div>
  );
}
