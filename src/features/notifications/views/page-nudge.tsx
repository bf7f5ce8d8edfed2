// The strip on a page that offers the one step which the server suggests for it. It keeps away while a tour or another
// prompt has the word.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect } from 'react';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { waitingPromptsProvider } from '#core/ui/messages/prompt-queue.ts';
import { actionForPage, dismissOnPage, noteActionOnPage } from '../store/helpful-actions.ts';
import { readNotification } from '../store/read.ts';
import { wordingProvider } from '../store/wording.ts';
import { openHelpfulAction } from './helpful-action.ts';

interface PageNudgeSlotProps {
  /** The name by which the server addresses the page, as "story.month". */
  surface: string;
  /** What stands around the strip, and only with it. */
  frame?: (strip: ReactNode) => ReactNode;
}

export function PageNudgeSlot({ surface, frame = (strip) => strip }: PageNudgeSlotProps) {
  const action = useAtomValue(actionForPage(surface));
  const isBusy = useAtomValue(waitingPromptsProvider) > 0;
  return action && !isBusy ? frame(<PageNudge action={action} key={action.id} surface={surface} />) : null;
}

function PageNudge({ action, surface }: { action: NotificationRecord; surface: string }) {
  const t = useTexts();
  const { title } = useAtomValue(wordingProvider)(action);
  useEffect(() => noteActionOnPage(action, surface, 'action_shown'), [action, surface]);
  const open = async () => {
    noteActionOnPage(action, surface, 'action_tapped');
    await openHelpfulAction(action);
    readNotification(action);
  };
  return (
    <AppCard onPress={() => void open()} padding="py-6 ps-14 pe-6" variant="primary">
      <div className="flex items-center gap-10">
        <Icon className="text-primary" name="tips_and_updates" size={20} />
        <span className="whole-words text-body font-semibold">{title}</span>
        <Icon className="text-icon-muted" name="chevron_right" size={18} />
        <IconActionButton
          icon="close"
          label={t('بستن', 'Dismiss', 'إغلاق')}
          onPress={() => dismissOnPage(action, surface)}
        />
      </div>
    </AppCard>
  );
}
