// The way to the monthly plan from other pages, where the server makes one.
import { useAtomValue } from 'jotai';
import { planSupportedProvider } from '#core/live/plan-supported.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { planTitle } from './texts.ts';

/**
 * Pages can place this card without asking first: it takes itself away where the plan is not
 * supported.
 */
export function PlanEntryCard() {
  const t = useTexts();
  // The comparison is with true itself, so a value that is still undefined hides the card just as
  // false does, and it does not flash up before the answer is there. Both hooks have run by the
  // time this returns, which keeps their order the same in each render.
  if (useAtomValue(planSupportedProvider).value !== true) return null;
  // The whole card is the button; the chevron only hints at it and has no press of its own.
  return (
    <AppCard id="plan.entry" onPress={() => void pushRoute('/app/plan')}>
      <span className="capped-growth flex flex-wrap items-center justify-end gap-x-12">
        <span className="grid size-42 shrink-0 place-items-center rounded-12 bg-brand text-on-primary">
          <Icon name="event_note" size={21} />
        </span>
        <span className="flex whole-words flex-col gap-2">
          <span className="text-body-large font-bold">{planTitle(t)}</span>
          <span className="text-caption text-text-muted">
            {t(
              'تعهدها، ضروری‌ها، هدف‌ها و آزاد؛ همه روی یک نوار',
              'Payments due, needs, goals and money left to spend on one bar',
              'الاستحقاقات والضروريات والأهداف والمتبقي للإنفاق على شريط واحد',
            )}
          </span>
        </span>
        <Icon className="text-icon-muted" name="chevron_right" size={20} />
      </span>
    </AppCard>
  );
}
