// The page of one property: what it is worth, where it stands, what it would bring and what it cost.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { localizedDigits } from '#core/model/format.ts';
import { costOf, worthOf } from '#core/model/property-worth.ts';
import type { Property } from '#core/model/records/property.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { goBack, usePage } from '#core/navigation/index.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { hasYear } from '../logic/property-form.ts';
import { typeOf } from '../logic/property-types.ts';
import { type Spot, spotOf, spotText } from '../logic/spot.ts';
import { propertiesProvider } from '../store/properties.ts';
import { EstimateCard } from './estimate-card.tsx';
import { LaterMap } from './later-map.tsx';
import { openListings, openPropertyForm } from './open.tsx';
import { areaText, costText, deletedText, nameOf, perMeterText, placeText, typeName } from './texts.ts';
import { usePropertyWorth } from './use-property-worth.ts';

/**
 * Finds its property in the list by the id in the route, on each render, so an edit or a deletion
 * shows here without a fetch of its own. The cards follow only when there is something for them:
 * the location needs a spot, the cost an amount above 0.
 */
export function PropertyScreen() {
  const { params } = usePage();
  const properties = useAtomValue(propertiesProvider);
  // While the first fetch runs, a property that isn't in the list may still arrive, so the page
  // shows loading rather than claiming that it doesn't exist.
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  const property = properties?.find(({ id }) => id === params.id);
  // Loading covers two cases: no list yet, or a list without this id during the first fetch. Once
  // that fetch is over, an unknown id is reported as not found. A property deleted while its page
  // is open ends up here too.
  if (!property) return <NotFoundPage loading={!properties || isFetching} />;
  const spot = spotOf(property);
  return (
    <>
      <PropertyHeader property={property} />
      <div className="flex flex-col gap-12 px-16 pt-24 pb-safe-24">
        {spot && <LocationCard property={property} spot={spot} />}
        <EstimateCard property={property} />
        <Facts property={property} />
        {costOf(property) > 0 && <Cost property={property} />}
      </div>
    </>
  );
}

/**
 * Name, worth and the buttons for edit and delete, each shown only with its own permission. As in
 * the row of the list, the worth is one text in two styles, chosen by whether it is above 0.
 */
function PropertyHeader({ property }: { property: Property }) {
  const t = useTexts();
  const worth = usePropertyWorth(property);
  const permissions = useAtomValue(permissionSetProvider);
  const { color, icon } = typeOf(property);
  // Shared by both buttons. Without "as const" the variant would widen to a plain string and no
  // longer fit a prop that takes only certain names.
  const look = { color: useColors().onHero, variant: 'tertiary' } as const;
  return (
    <HeroHeader
      accent={color}
      fallbackRoute="/app/property"
      title={t('جزئیات ملک', 'Property details', 'تفاصيل العقار')}
    >
      <div className="flex flex-col items-center gap-6 pt-6 pb-16 text-center">
        <Icon name={icon} size={34} />
        <p className="text-title font-black wrap-anywhere">{nameOf(t, property)}</p>
        {worthOf(property) > 0 ? (
          <KeyFigure isCentered text={worth} />
        ) : (
          <p className="text-body opacity-90">{worth}</p>
        )}
      </div>
      <div className="flex flex-wrap gap-8">
        {permissions.allows('property_update') && (
          <div className="min-w-0 flex-1 basis-[7rem]">
            <AppButton
              {...look}
              fullWidth
              icon="edit"
              label={t('ویرایش ملک', 'Edit property', 'تعديل العقار')}
              onPress={() => void openPropertyForm(property)}
            />
          </div>
        )}
        {permissions.allows('property_delete') && (
          <AppButton
            {...look}
            icon="delete_outline"
            iconOnly
            label={deleteText(t)}
            onPress={() => void remove(property)}
          />
        )}
      </div>
    </HeroHeader>
  );
}

/**
 * Takes the translator as a parameter, since it is needed both in the header, with the one from
 * the hook, and in remove, which runs outside rendering and has to use tr.
 */
const deleteText = (t: typeof tr) => t('حذف ملک', 'Delete property', 'حذف العقار');

/**
 * Asks first and does nothing when the answer is no. It is a plain function and not part of a
 * component, so it can finish its work after the page has been left.
 */
async function remove({ id }: Property) {
  const confirmed = await showConfirmSheet({
    title: tr('حذف ملک؟', 'Delete property?', 'حذف العقار؟'),
    confirmLabel: deleteText(tr),
    icon: 'delete_outline',
    destructive: true,
  });
  if (!confirmed) return;
  // Leaves before the deletion begins. If the property went from the list while this page still
  // stood, the lookup in PropertyScreen would find nothing and the not-found page would appear.
  goBack('/app/property');
  // The deletion is handed over as commit, for deleteWithUndo to carry out, and isn't performed on
  // this line. It names the record with the same triple as the row of the list: action, kind, ids.
  deleteWithUndo({ ids: [id], message: deletedText(tr), commit: laterDeletion(['remove', 'property', [id]]) });
}

/**
 * The caller has already checked the spot, so it is never empty here. Pressing the preview opens
 * the large map without listings, which openListings turns into an empty array.
 */
function LocationCard({ property, spot }: { property: Property; spot: Spot }) {
  const t = useTexts();
  return (
    <TitledCard icon="map" title={placeText(t)}>
      <LaterMap height={160}>
        {({ LocationPreview }) => (
          <LocationPreview color={typeOf(property).color} onPress={() => openListings(property)} spot={spot} />
        )}
      </LaterMap>
    </TitledCard>
  );
}

/**
 * What was entered about the property, apart from its prices, which have a card of their own.
 */
function Facts({ property }: { property: Property }) {
  const t = useTexts();
  const language = useLanguage();
  const { area, yearBuilt, description } = property;
  const spot = spotOf(property);
  // A value may be false, null or an empty text when nothing is known, and the row is handed to
  // FactList all the same. Coordinates are forced left to right, or the surrounding Persian or
  // Arabic could swap their order; notes get a bdi so that their own direction doesn't disturb the
  // row.
  const rows: readonly (readonly [string, ReactNode])[] = [
    [t('نوع ملک', 'Type', 'النوع'), typeName(t, property)],
    [t('متراژ', 'Area', 'المساحة'), areaText(t, area)],
    [
      t('سال ساخت', 'Year built', 'سنة البناء'),
      yearBuilt !== null && hasYear(property) && localizedDigits(String(yearBuilt), language),
    ],
    [placeText(t), spot && <bdi dir="ltr">{spotText(spot, language)}</bdi>],
    [t('توضیحات', 'Notes', 'ملاحظات'), description && <bdi>{description}</bdi>],
  ];
  return (
    <AppCard raised={false}>
      <FactList rows={rows} />
    </AppCard>
  );
}

/**
 * Shown only where costOf is above 0. Both prices are written in the property's own currency,
 * without the conversion to rials that the sum over all properties needs.
 */
function Cost({ property: { buyPriceTotal, buyPricePerMeter, currencyId } }: { property: Property }) {
  const t = useTexts();
  const money = useMoney();
  return (
    <AppCard raised={false}>
      <FactList
        rows={[
          [costText(t), <Amount key="total" text={money.own(buyPriceTotal, currencyId)} wraps />],
          [perMeterText(t), <Amount key="perMeter" text={money.own(buyPricePerMeter, currencyId)} wraps />],
        ]}
      />
    </AppCard>
  );
}
