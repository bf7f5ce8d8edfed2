// The sheet in which somebody puts their favourites into another order, which is kept with every move.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { favouritesProvider, orderFavourites } from '../../store/board.ts';
import { MarketPrice } from '../market-price.tsx';
import { arrangeText } from '../texts.ts';

/**
 * The sheet gives no answer: its `close` is passed on as `onDone`, which the button in the footer
 * calls. That button saves nothing, as each move has been handed to the store by then.
 */
export const arrangeFavourites = () => showAppSheet<void>((close) => <ArrangeSheet onDone={close} />);

/**
 * Lists the favourites with a handle each and passes every new order on. The handle is made by the
 * list and only placed here, so a row without `{handle}` would offer nothing to drag by.
 */
function ArrangeSheet({ onDone }: { onDone: () => void }) {
  const t = useTexts();
  // The rows come straight from the store, with no copy of the order in this component, so after a
  // move the sheet follows whatever the store holds.
  const favourites = useAtomValue(favouritesProvider);
  // Gets the complete new order, not just the row that moved: with a, b and c, dragging c to the
  // top passes on c, a, b. Only `id` is asked of the items, since nothing else about them is
  // saved.
  const save = async (order: readonly { readonly id: string }[]) => {
    const { ok } = await orderFavourites(order.map(({ id }) => id));
    // The sheet stays open after a failure, so the person can drag again.
    if (!ok) showFailureToast();
  };
  return (
    <AppSheetFrame
      footer={<AppButton fullWidth label={t('تمام', 'Done', 'تم')} onPress={onDone} />}
      title={arrangeText(t)}
    >
      <p className="pb-12 text-caption text-text-muted">
        {t(
          'از دستگیره بکش و جابه‌جا کن؛ خودش ذخیره می‌شود.',
          'Drag a row by its handle; the order saves right away.',
          'اسحب الصف من مقبضه؛ يُحفظ الترتيب فورًا.',
        )}
      </p>
      <ReorderableList items={favourites} nameOf={({ name }) => name} onReordered={save}>
        {(type, handle) => (
          <AppCard padding="capped-growth flex items-center gap-x-10 pe-12" raised={false}>
            {handle}
            <AssetIcon iconKey={type.icon} kind={type.category} size={32} />
            <span className="whole-words">
              <span className="line-clamp-2 text-body font-bold">{type.name}</span>
              <span className="block text-caption text-text-secondary">
                <bdi>{type.symbol}</bdi>
              </span>
            </span>
            <MarketPrice className="text-body font-semibold" type={type} wraps />
          </AppCard>
        )}
      </ReorderableList>
    </AppSheetFrame>
  );
}
