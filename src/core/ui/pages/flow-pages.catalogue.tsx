/*
 * Shows a question page and an end page in one guided frame and flips between them. A single
 * boolean drives the frame's colour, step index and page key as well as the page drawn. Answer,
 * other and the close handlers all call the same toggle, so the sample runs in a circle.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { NumberStepper } from '../fields/number-stepper.tsx';
import { lightColors } from '../theme/palette.ts';
import { FlowEnd, FlowQuestion } from './flow-pages.tsx';
import { GuidedFlowFrame } from './guided-flow.tsx';

export const QuestionAndEnd = () => {
  const t = useTexts();
  const [isOver, setOver] = useState(false);
  // Kept here rather than in the stepper, so the chosen day outlives the question page, which is
  // unmounted while the end is shown.
  const [day, setDay] = useState(5);
  const turn = () => setOver(!isOver);
  return (
    <GuidedFlowFrame
      color={isOver ? lightColors.success : lightColors.info}
      onClose={turn}
      pageKey={String(isOver)}
      stepCount={2}
      stepIndex={isOver ? 1 : 0}
    >
      {isOver ? (
        <FlowEnd onClose={turn} title={t('تمام شد', 'All set', 'تم')} />
      ) : (
        <FlowQuestion
          body={t('تا یادمان بماند.', 'So that we can keep track.', 'لنتابعه.')}
          icon="event_repeat"
          onAnswer={turn}
          onOther={turn}
          title={t('کِی سررسید می‌شود؟', 'When is it due?', 'متى يستحق؟')}
        >
          <NumberStepper
            label={t('روزِ سررسید در ماه', 'Due day of the month', 'يوم الاستحقاق في الشهر')}
            max={31}
            min={1}
            onChanged={setDay}
            value={day}
          />
        </FlowQuestion>
      )}
    </GuidedFlowFrame>
  );
};
