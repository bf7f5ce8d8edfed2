// The phone's first screen as far as a browser can show one: the widgets that stand there, as the phone draws them. Anybody
// who holds the phone may look at it.
import { useAtomValue } from 'jotai';
import { pushRoute } from '#core/navigation/index.ts';
import { linkOpened } from '#core/platform/phone.ts';
import { type PlacedWidget, removeWidget } from '#core/platform/widgets.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { MoodBackdrop } from '#core/ui/motion/mood-backdrop.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { widgetLink } from '../logic/widget-link.ts';
import { placedProvider, toldProvider } from '../store/placed.ts';
import { firstScreenText, kindLooks } from './texts.ts';
import { WidgetView } from './widget-view.tsx';

/**
 * Draws the placed widgets in a column, or an invitation to choose one when there are none. Which
 * widgets stand there comes from placedProvider and what they show from toldProvider, so the page
 * repeats what the phone was last told and not the app's live data. Both follow the platform's
 * widgets: removing one needs no state here, since the list is read again when the platform
 * reports a change.
 */
export function FirstScreen() {
  const t = useTexts();
  const placed = useAtomValue(placedProvider);
  return (
    <div className="relative min-h-full px-16 pb-safe-24">
      <MoodBackdrop mood={1} />
      <PageTopBar fallbackRoute="/" showBack title={firstScreenText(t)} />
      {placed.length === 0 ? (
        <div className="relative">
          <EmptyStateView
            actionLabel={t('انتخاب ویجت', 'Choose a widget', 'اختيار أداة')}
            icon="widgets"
            onAction={() => void pushRoute('/app/home-widget')}
            title={t('هنوز ویجتی اینجا نیست', 'No widgets here yet', 'لا أدوات هنا بعد')}
          />
        </div>
      ) : (
        <ul className="relative mx-auto flex max-w-420 flex-col gap-8 pt-8">
          {placed.map((widget) => (
            <Placed key={widget.id} widget={widget} />
          ))}
        </ul>
      )}
    </div>
  );
}

function Placed({ widget }: { widget: PlacedWidget }) {
  const t = useTexts();
  const told = useAtomValue(toldProvider);
  // Glances are kept by the id of their home card, which a widget carries as instanceId. A widget
  // of another kind, or one not told of yet, finds none here.
  const glance = told.glance?.items[widget.instanceId ?? ''];
  // Until a glance with a title is there, the widget goes by the label of its kind; the same name
  // serves the caption and both button labels.
  const name = glance?.title ?? kindLooks(t)[widget.kind].label;
  // The link of the glance comes first, else one is built from kind and code: a 'hero' with the
  // code 'gold_18k' leads to price-board/gold_18k, a 'list' without a code to price-board.
  const link = glance?.deepLink ?? widgetLink(widget);
  // The opening button is stretched beside the widget's content instead of wrapped around it,
  // since a button may not hold other controls. It sends the link through linkOpened, as these
  // links are in the form used from outside the app and are not routes for pushRoute.
  return (
    <li>
      <div className="relative w-full">
        <button
          aria-label={t(`باز کردن ${name}`, `Open ${name}`, `فتح ${name}`)}
          className="absolute inset-0 rounded-24"
          onClick={() => linkOpened.send(link)}
          type="button"
        />
        <div className="stretched-button-content relative">
          <WidgetView told={told} widget={widget} />
        </div>
      </div>
      <p className="flex items-center justify-between ps-14 text-caption text-text-secondary">
        {name}
        <IconActionButton
          icon="close"
          label={t(`برداشتن ${name}`, `Remove ${name}`, `إزالة ${name}`)}
          onPress={() => removeWidget(widget.id)}
        />
      </p>
    </li>
  );
}
