// A widget as the phone draws it: from what it was told and from nothing else, but for the prices that everybody knows.
import { useAtomValue } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import { dayText } from '#core/model/relative-time.ts';
import type { PhoneWidget } from '#core/platform/widgets.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { sessionControllerProvider } from '#core/state/session.ts';
import { todayProvider } from '#core/state/today.ts';
import { publicTypesProvider } from '#features/market/index.ts';
import type { Told } from '../store/placed.ts';
import { GlanceWidget } from './glance-widget.tsx';
import { PriceListWidget, SinglePriceWidget } from './price-widgets.tsx';
import { ReportWidget } from './report-widget.tsx';
import { kindLooks, nothingYetText } from './texts.ts';
import { WidgetFoot, WidgetFrame, WidgetHead, WidgetNote } from './widget-frame.tsx';

interface WidgetProps {
  widget: PhoneWidget;
  told: Told;
}

/**
 * Only glance and report go to OwnFigures; a new kind would land in Prices and be drawn as a list
 * unless it is added to this condition. Without settings the frame follows the phone.
 */
export const WidgetView = ({ widget, told }: WidgetProps) => (
  <WidgetFrame style={told.settings?.style ?? 'auto'}>
    {widget.kind === 'glance' || widget.kind === 'report' ? (
      <OwnFigures told={told} widget={widget} />
    ) : (
      <Prices told={told} widget={widget} />
    )}
  </WidgetFrame>
);

const mostPrices = 3;

function Prices({ widget: { kind, code }, told: { settings } }: WidgetProps) {
  const types = useAtomValue(publicTypesProvider);
  // An unknown code gives an empty array and not undefined, so that flatMap drops it below without
  // a check.
  const typeOf = (wanted: string) => types.find((type) => type.code === wanted) ?? [];
  if (kind === 'hero') {
    // The widget's own code goes before the first one in the settings. Wrapping and flattening
    // turns the empty array of a failed search into undefined.
    const [type] = [typeOf(code ?? settings?.codes[0] ?? '')].flat();
    return settings && type ? <SinglePriceWidget typeId={type.id} /> : <NothingTold kind={kind} />;
  }
  // Unknown codes fall out before the cut, so they take no place: of A, X, B, C, D with X unknown,
  // A, B and C are shown. Cutting first would leave only A and B.
  const shown = (settings?.codes ?? []).flatMap(typeOf).slice(0, mostPrices);
  return shown.length > 0 ? <PriceListWidget types={shown} /> : <NothingTold kind={kind} />;
}

function OwnFigures({ widget: { kind, instanceId = '' }, told: { settings, glance, report } }: WidgetProps) {
  const t = useTexts();
  if (kind === 'report') {
    if (!report) return <NothingTold kind={kind} />;
    return (
      <>
        <ReportWidget report={report} style={settings?.style ?? 'auto'} />
        <Age toldAt={report.pushedAt} />
      </>
    );
  }
  // No glance at all means that nothing was told yet. A glance without an item for this instanceId
  // is another case and ends in the nothingYetText note at the bottom.
  if (!glance) return <NothingTold kind={kind} />;
  const shown = glance.items[instanceId];
  if (shown) {
    return (
      <>
        <GlanceWidget glance={shown} />
        <Age toldAt={glance.generatedAt} />
      </>
    );
  }
  return (
    <>
      <WidgetHead title={kindLooks(t).glance.label} />
      <WidgetNote text={nothingYetText(t)} />
    </>
  );
}

/** Nobody is signed in, or the app has not come to it yet. */
function NothingTold({ kind }: Pick<PhoneWidget, 'kind'>) {
  const t = useTexts();
  const isOwn = kind === 'glance' || kind === 'report';
  // Being signed out goes before the kind, so price widgets ask for the sign-in as well. The kind
  // only chooses between the two waiting notes.
  const isSignedOut = useAtomValue(sessionControllerProvider).kind === 'signedOut';
  return (
    <>
      <WidgetHead title={kindLooks(t)[kind].label} />
      <WidgetNote
        text={
          isSignedOut
            ? t('برای دیدنش وارد وارنو شو', 'Sign in to Varnu to see it', 'سجّل الدخول إلى وارنو لتراه')
            : isOwn
              ? t('عددها هنوز نرسیده‌اند', 'The figures are not here yet', 'لم تصل الأرقام بعد')
              : t('قیمت‌ها هنوز نرسیده‌اند', 'The prices are not here yet', 'لم تصل الأسعار بعد')
        }
      />
    </>
  );
}

/** What an earlier day told must not pass for today's. */
function Age({ toldAt }: { toldAt: string | number | undefined }) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  // Whole days are compared, not hours: figures told this morning get no foot, those of yesterday
  // do. A time ahead of today also counts as fresh, and without a time there is nothing to say.
  if (toldAt === undefined || dayNumber(toldAt) >= dayNumber(today)) return null;
  const day = dayText(toldAt, language, today);
  return <WidgetFoot text={t(`به‌روزِ ${day}`, `as of ${day}`, `حتى ${day}`)} />;
}
