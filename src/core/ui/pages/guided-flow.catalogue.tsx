/*
 * Shows the same question page as three steps of a guided flow. Each handler, the close button's
 * included, moves one step on. The step is also the page key, so the frame mounts the page afresh
 * and plays its entrance although the content is unchanged.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { HeroIconBadge } from '../cards/hero-icon-badge.tsx';
import { lightColors } from '../theme/palette.ts';
import { FlowChoiceTile, FlowPage, GuidedFlowFrame } from './guided-flow.tsx';

export const Question = () => {
  const t = useTexts();
  const [step, setStep] = useState(0);
  // Wraps after the last page, (2 + 1) % 3 = 0, which keeps the index within 0 to 2.
  const next = () => setStep((step + 1) % 3);
  return (
    <GuidedFlowFrame color={lightColors.info} onClose={next} pageKey={String(step)} stepCount={3} stepIndex={step}>
      <FlowPage
        body={t('با یک لمس جواب بده.', 'Answer with one tap.', 'أجب بلمسة واحدة.')}
        footer={<AppButton fullWidth label={t('نمی‌دونم', 'Not sure', 'لا أعرف')} onPress={next} variant="ghost" />}
        hero={<HeroIconBadge icon="category" />}
        title={t('کافه', 'Cafe', 'مقهى')}
      >
        <div className="flex gap-10">
          <FlowChoiceTile icon="check_circle_outline" label={t('ضروری', 'Need', 'ضروري')} onPress={next} selected />
          <FlowChoiceTile icon="favorite_border" label={t('دلخواه', 'Want', 'اختياري')} onPress={next} />
        </div>
      </FlowPage>
    </GuidedFlowFrame>
  );
};
