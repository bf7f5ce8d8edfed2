// The widgets for the phone's first screen: how each would look there, what it shows, and the way to place it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { HomeWidgetKind } from '#core/model/enums.ts';
import { usePage } from '#core/navigation/index.ts';
import type { PhoneWidget } from '#core/platform/widgets.ts';
import { useTexts } from '#core/state/language.ts';
import { NotesBox } from '#core/ui/cards/notes-box.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { publicTypesProvider } from '#features/market/index.ts';
import { glanceCardsProvider } from '../../store/glances.ts';
import { priceCodesProvider } from '../../store/settings.ts';
import { kindLooks, widgetsTitle } from '../texts.ts';
import { Appearance } from './appearance.tsx';
import { GlanceChoice, PlacedGlances } from './glance-choice.tsx';
import { PlacedCount } from './placed-count.tsx';
import { PlacingFooter } from './placing-footer.tsx';
import { Preview } from './preview.tsx';
import { AssetTile, PriceList } from './price-choice.tsx';
import { browserText, privacyText, reportNoteText } from './texts.ts';

/**
 * Builds one widget description from the local choices and gives the same one to the preview and
 * to the placing footer, so what is placed is what was seen. Kind, card and asset live here as
 * state and can be preset in part by the page's query; the list of prices and the glass are stored
 * by their own sections. The kind decides which of those sections appears. Only a glance can be
 * unready, namely when there is no card to show.
 */
export function WidgetSettingsScreen() {
  const t = useTexts();
  const { query } = usePage();
  // The query is free text, so it is looked up among the known kinds and anything else falls back
  // to the list. The function runs on the first render only; a later change of the query does not
  // move the choice.
  const [kind, setKind] = useState(() => HomeWidgetKind.find((name) => name === query.get('kind')) ?? 'list');
  // An id taken from the query is not checked here but when the card is looked up below.
  const [cardId, setCardId] = useState(() => query.get('instance'));
  // Stays undefined until an asset is picked, which lets the asset follow the price list until
  // then.
  const [code, setCode] = useState<string>();
  const types = useAtomValue(publicTypesProvider);
  const codes = useAtomValue(priceCodesProvider);
  // While the cards are not there yet an empty list stands in, so a glance has no card and cannot
  // be placed.
  const cards = useAtomValue(glanceCardsProvider) ?? [];
  // The picked code is tried first, then the codes of the price list in order, and the first with
  // a type wins. With no pick and codes X, B, where X has no type, the asset is B. With no match
  // it is undefined.
  const asset = [code, ...codes].flatMap((wanted) => types.find((type) => type.code === wanted) ?? [])[0];
  // An id that is missing or matches no card falls back to the first card, and an empty list
  // leaves it undefined.
  const shownCard = cards.find(({ card }) => card.id === cardId) ?? cards[0];
  // Only the field that belongs to the kind is filled, so an asset or card chosen earlier under
  // another kind does not travel along. The choice stays in the state and returns with its kind.
  const widget: PhoneWidget = {
    kind,
    code: kind === 'hero' ? asset?.code : undefined,
    instanceId: kind === 'glance' ? shownCard?.card.id : undefined,
  };
  const looks = kindLooks(t);
  return (
    <AppPinnedHeaderPage title={widgetsTitle(t)}>
      <div className="flex flex-col gap-16 pb-16">
        <Preview widget={widget} />
        <PlacedCount />
        <SegmentedFilter
          label={widgetsTitle(t)}
          onChanged={setKind}
          segments={HomeWidgetKind.map((key) => ({ key, ...looks[key] }))}
          selectedKey={kind}
        />
        {kind === 'list' && <PriceList />}
        {kind === 'hero' && <AssetTile asset={asset} onChosen={setCode} />}
        {kind === 'report' && <NotesBox notes={[reportNoteText(t)]} />}
        {kind === 'glance' && (
          <>
            <GlanceChoice cards={cards} chosen={shownCard} onChosen={setCardId} />
            <PlacedGlances cards={cards} />
          </>
        )}
        <Appearance />
        <NotesBox notes={[browserText(t), privacyText(t)]} />
      </div>
      <PlacingFooter isReady={kind !== 'glance' || shownCard !== undefined} widget={widget} />
    </AppPinnedHeaderPage>
  );
}
