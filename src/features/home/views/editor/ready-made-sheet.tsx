// Four layouts to begin with, each with a picture of what it puts on home.
import { useState } from 'react';
import { HomeLayoutPreset } from '#core/model/enums.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useIsRtl, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { DirectionalSwitcher, SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { readyMade, readyMadeLayout, readyMadeOf } from '../../logic/ready-made.ts';
import { arrangedCardsProvider, changeHome, situationProvider } from '../../store/cards.ts';
import { LayoutPreview } from './layout-preview.tsx';

/**
 * The sheet answers with the preset that ReadyMadeSheet hands to close. Without an answer nothing
 * is changed, and the toast comes only after changeHome has reported success. The preset marked at
 * first is the one that readyMadeOf finds for the present cards.
 */
export async function showReadyMadeLayouts() {
  const store = appStore();
  const current = readyMadeOf(store.get(arrangedCardsProvider), store.get(situationProvider));
  const chosen = await showAppSheet<HomeLayoutPreset>((close) => <ReadyMadeSheet current={current} onApply={close} />);
  // The situation is read again inside the callback: it may have changed while the sheet was open,
  // and the layout has to fit the moment at which it is applied.
  if (!chosen || !(await changeHome(() => readyMadeLayout(chosen, store.get(situationProvider))))) return;
  showToast({ kind: 'success', icon: 'auto_awesome', title: tr('ذخیره شد', 'Saved', 'تم الحفظ') });
}

/**
 * The texts are made at each call, not once at the start, so the question appears in the language
 * that is set at that moment.
 */
const confirm = () =>
  showConfirmSheet({
    title: tr('چیدمان‌های آماده', 'Ready-made layouts', 'تخطيطات جاهزة'),
    message: tr('چیدمان فعلی‌ات جایگزین می‌شود.', 'Your current layout will be replaced.', 'سيتم استبدال تخطيطك الحالي.'),
    confirmLabel: tr('اعمال این چیدمان', 'Apply this layout', 'تطبيق هذا التخطيط'),
    destructive: true,
  });

/**
 * onApply is the close function of the sheet: calling it ends the sheet and hands the preset to
 * showReadyMadeLayouts.
 */
interface ReadyMadeSheetProps {
  current: HomeLayoutPreset;
  onApply: (preset: HomeLayoutPreset) => void;
}

/**
 * Swiping and the segments below set the same local state, so picture, marked segment and
 * description agree. Until onApply is called the choice lives only here.
 */
function ReadyMadeSheet({ current, onApply }: ReadyMadeSheetProps) {
  const t = useTexts();
  const [preset, setPreset] = useState(current);
  const place = HomeLayoutPreset.indexOf(preset);
  // Past either end the array gives undefined and the present preset stays: from place 0 a step of
  // -1 changes nothing.
  const turn = (step: number) => setPreset(HomeLayoutPreset[place + step] ?? preset);
  // Where text runs from right to left the next layout lies on the left, so a swipe to the right
  // goes forwards: forwards is -1, and onSwipeRight calls turn(1).
  const forwards = useIsRtl() ? -1 : 1;
  return (
    <AppSheetFrame
      footer={
        <AppButton
          fullWidth
          label={t('اعمال این چیدمان', 'Apply this layout', 'تطبيق هذا التخطيط')}
          onPress={async () => {
            // Whoever says no is back in the open sheet with the same preset chosen.
            if (await confirm()) onApply(preset);
          }}
        />
      }
      title={t('چیدمان‌های آماده', 'Ready-made layouts', 'تخطيطات جاهزة')}
    >
      <SwipeSwitcher onSwipeLeft={() => turn(forwards)} onSwipeRight={() => turn(-forwards)}>
        <DirectionalSwitcher index={place}>
          <LayoutPreview preset={preset} />
        </DirectionalSwitcher>
      </SwipeSwitcher>
      <div className="flex flex-col gap-10 pt-14">
        <SegmentedFilter
          onChanged={setPreset}
          segments={HomeLayoutPreset.map((key) => ({
            key,
            label: t(...readyMade[key].title),
            icon: key === 'standard' ? 'star' : null,
          }))}
          selectedKey={preset}
        />
        <p className="min-h-48 text-center text-caption text-text-muted">{t(...readyMade[preset].description)}</p>
      </div>
    </AppSheetFrame>
  );
}
