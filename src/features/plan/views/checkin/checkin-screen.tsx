// Five short pages about the running week: spending, goals, one thing to do, tidying, and the end.
import { useAtom } from 'jotai';
import { useState } from 'react';
import type { WeeklyCheckin } from '#core/model/plan/checkin.ts';
import { notOffered } from '#core/network/index.ts';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { useWindowName } from '#core/ui/pages/document-title.ts';
import { FlowPage, GuidedFlowFrame } from '#core/ui/pages/guided-flow.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { weeklyCheckinProvider } from '../../store/checkin.ts';
import { checkinTitle } from '../texts.ts';
import { ActionStep } from './action-step.tsx';
import { closeCheckin } from './checkin-page.tsx';
import { DoneStep } from './done-step.tsx';
import { GoalsStep } from './goals-step.tsx';
import { TidyStep } from './tidy-step.tsx';
import { WeekStep } from './week-step.tsx';

/**
 * The order here is the order of the pages. The number of steps and the last index come from the
 * length, so a page is added or moved in this list alone.
 */
const steps = [WeekStep, GoalsStep, ActionStep, TidyStep, DoneStep];
const color = lightColors.info;

export function CheckinScreen() {
  const t = useTexts();
  useWindowName(checkinTitle(t));
  const [{ value: checkin, error }, renew] = useAtom(weeklyCheckinProvider);
  // The value is looked at before the error, so a week that is already held stays on screen even
  // when there is an error beside it.
  if (checkin && checkin !== notOffered) return <Steps checkin={checkin} />;
  // A value that gets this far can only be notOffered. Without a value, an error means that
  // loading failed, and no error means that it is still under way.
  const [icon, title]: [IconName, string] = checkin
    ? [
        'event_repeat',
        t(
          'چکاپ هفتگی هنوز برای حسابت فعال نشده',
          'Weekly check-in is not available yet',
          'الفحص الأسبوعي غير متاح بعد',
        ),
      ]
    : error
      ? ['cloud_off', t('چکاپ این هفته بارگذاری نشد', 'Could not load this week', 'تعذر تحميل هذا الأسبوع')]
      : ['event_repeat', checkinTitle(t)];
  // The title serves as the page key, so going from waiting to failed counts as another page.
  // Retry is offered only with an error, and the spinner only while there is neither value nor
  // error.
  return (
    <GuidedFlowFrame color={color} onClose={closeCheckin} pageKey={title} stepCount={0} stepIndex={0}>
      <FlowPage
        footer={
          error && (
            <AppButton
              fullWidth
              icon="refresh"
              label={t('دوباره', 'Retry', 'إعادة')}
              onPress={() => void renew('now')}
            />
          )
        }
        hero={<HeroIconBadge icon={icon} />}
        title={title}
      >
        {!checkin && !error && (
          <span className="grid place-items-center">
            <BusySpinner />
          </span>
        )}
      </FlowPage>
    </GuidedFlowFrame>
  );
}

/**
 * Being a component of its own, it starts at the first page once there is a week, and keeps its
 * page when a renewed week comes in as a prop.
 */
function Steps({ checkin }: { checkin: WeeklyCheckin }) {
  const [index, setIndex] = useState(0);
  // Kept within the list: from the last page, index 4, a further turn stays at 4, and from 0 a
  // turn back stays at 0. This is why the lookup of the step below always finds one.
  const turn = (by: number) => setIndex((held) => Math.min(Math.max(held + by, 0), steps.length - 1));
  // Swiping left goes on by one page in a left-to-right language and back by one in a
  // right-to-left language; swiping right does the opposite.
  const forwards = useIsRtl() ? -1 : 1;
  const Step = steps[index]!;
  return (
    <GuidedFlowFrame
      color={color}
      onClose={closeCheckin}
      pageKey={String(index)}
      stepCount={steps.length}
      stepIndex={index}
    >
      <SwipeSwitcher fills onSwipeLeft={() => turn(forwards)} onSwipeRight={() => turn(-forwards)}>
        <Step checkin={checkin} onNext={() => turn(1)} />
      </SwipeSwitcher>
    </GuidedFlowFrame>
  );
}
