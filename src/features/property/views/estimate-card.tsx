// What a property would bring, and the way to ask the server again.
import { useState } from 'react';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { hasEstimate, profitOf, worthOf } from '#core/model/property-worth.ts';
import type { Property } from '#core/model/records/property.ts';
import { Amount, SignedAmount, useMoney } from '#core/money/index.ts';
import { ApiException } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import type { Listing } from '../logic/estimate.ts';
import { spotOf } from '../logic/spot.ts';
import { estimateAnew } from '../store/estimates.ts';
import { openListings } from './open.tsx';
import { estimateAnewText, estimatedWorthText, estimateText, noWorthText, tooFewText } from './texts.ts';

/**
 * Shows one of three states. With an estimate come its date and the figures. With only a place,
 * the subtitle says where estimates come from and the button can ask for one. Without a place, the
 * subtitle asks for it and there is no button.
 */
export function EstimateCard({ property }: { property: Property }) {
  const t = useTexts();
  const money = useMoney();
  const language = useLanguage();
  const { currencyId, estimatedPricePerMeter, estimatedAt } = property;
  // Compared with undefined further down, not tested for truth, so that a profit of exactly 0
  // still gets its row filled.
  const profit = profitOf(property);
  const isEstimated = hasEstimate(property);
  // Undefined as soon as one of the two coordinates is null, which also takes the actions away.
  const spot = spotOf(property);
  return (
    <TitledCard
      accentIcon
      icon="auto_graph"
      subtitle={
        isEstimated
          ? estimatedAt
            ? formatJalaliDateShort(estimatedAt, now(), language)
            : undefined
          : spot
            ? t(
                'ارزش از آگهی‌های اطراف تخمین زده می‌شود',
                'Its value is estimated from nearby listings',
                'تُقدَّر القيمة من الإعلانات القريبة',
              )
            : t(
                'پس از ثبت موقعیت، ارزش از آگهی‌های اطراف تخمین زده می‌شود',
                'Once its location is set, its value is estimated from nearby listings',
                'بعد تحديد الموقع تُقدَّر القيمة من الإعلانات القريبة',
              )
      }
      title={isEstimated ? estimateText(t) : noWorthText(t)}
    >
      {isEstimated && (
        <FactList
          rows={[
            [estimatedWorthText(t), <Amount key="total" text={money.own(worthOf(property), currencyId)} wraps />],
            [
              t('تخمین هر متر', 'Estimate per m²', 'تقدير المتر'),
              <Amount key="perMeter" text={money.own(estimatedPricePerMeter, currencyId)} wraps />,
            ],
            [
              t('سود/زیان', 'Profit / loss', 'ربح/خسارة'),
              profit !== undefined && <SignedAmount amount={profit} currencyId={currencyId} key="profit" wraps />,
            ],
          ]}
        />
      )}
      {spot && <EstimateActions isEstimated={isEstimated} property={property} />}
    </TitledCard>
  );
}

/**
 * Asks for a new estimate and reports how that went. The new worth does not travel from the answer
 * to the card: estimateAnew requests a sync after a good answer, and the card draws its figures
 * from the property it is given. Of the answer, only the state and the listings are used here.
 */
function EstimateActions({ property, isEstimated }: { property: Property; isEstimated: boolean }) {
  const t = useTexts();
  const [isBusy, setBusy] = useState(false);
  // Held by this component alone and not stored with the property, so the button to the map
  // appears only after a ready answer with listings, and has to be earned again once the card has
  // been left.
  const [listings, setListings] = useState<readonly Listing[]>([]);
  // Both early returns come before setListings, so listings from an earlier ready answer stay
  // within reach when a later attempt fails or finds too little.
  const ask = async () => {
    setBusy(true);
    const answer = await estimateAnew(property.id);
    // Cleared before the answer is judged, so that each of the three outcomes leaves the button
    // usable.
    setBusy(false);
    if (!answer.ok) return showErrorToast(new ApiException(answer.error));
    // Everything but 'ready' ends here, so an estimate that is still pending gets the same message
    // as one with too few listings.
    if (answer.value.state !== 'ready') {
      return showToast({ kind: 'info', icon: 'hourglass_empty', title: tooFewText(t), duration: 3600 });
    }
    // An empty list replaces the old one as well, which hides the button to the map.
    setListings(answer.value.listings);
    const title = t('برآورد به‌روزرسانی شد', 'Estimate updated', 'تم تحديث التقدير');
    showToast({ kind: 'success', icon: 'auto_graph', title, duration: 3600 });
  };
  return (
    <div className="flex flex-col gap-8 pt-14">
      <AppButton
        fullWidth
        icon="refresh"
        label={estimateAnewText(t)}
        loading={isBusy}
        onPress={() => void ask()}
        size="md"
        variant={isEstimated ? 'light' : 'primary'}
      />
      {listings.length > 0 && (
        <AppButton
          fullWidth
          icon="map"
          label={t(
            'دیدن آگهی‌های مشابه روی نقشه',
            'See similar listings on the map',
            'عرض الإعلانات المشابهة على الخريطة',
          )}
          onPress={() => openListings(property, listings)}
          size="md"
          variant="ghost"
        />
      )}
    </div>
  );
}
