// One notification in the list: what happened, when, and whether it was read.

import { useAtomValue } from 'jotai';
import { useEffect, useId } from 'react';
import { notificationKindIcon } from '#core/live/notification-icons.ts';
import { localizedDigits } from '#core/model/format.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import { textOf } from '#core/model/json.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { noteActionListed } from '../store/helpful-actions.ts';
import { wordingProvider } from '../store/wording.ts';
import { KindDisc } from './kind-disc.tsx';

/**
 * Draws one notification from what its parent passes in: the record, whether it counts as read,
 * and what opening and dismissing do. The row keeps no state of its own. Unread shows in the
 * background, a bar at the edge, a dot on the icon and a bolder title, and a helpful action may
 * add two buttons.
 */
export interface NotificationRowProps {
  notice: NotificationRecord;
  isRead: boolean;
  onOpen: () => void;
  onDismiss: () => void;
}

/**
 * `isRead` comes from outside because `notice.readAt` alone misses what was read on this device
 * and is not yet in the server's list.
 */
export function NotificationRow({ notice, isRead, onOpen, onDismiss }: NotificationRowProps) {
  const t = useTexts();
  const language = useLanguage();
  // Ties the two buttons to the title through `ActsOn`, since their labels alone do not say which
  // notification they act on. `useId` keeps the ids of many rows apart.
  const titleId = useId();
  const { title, body } = useAtomValue(wordingProvider)(notice);
  const { event, type, createdAt, payload } = notice;
  // Reports a helpful action once its row is mounted, and again if the row is given another record
  // object. It runs after rendering, so drawing the row stays free of side effects.
  useEffect(() => {
    if (notice.event === 'helpful.action') noteActionListed(notice);
  }, [notice]);
  // Empty for other kinds and for an action without a `cta`, and then neither button is drawn, "no
  // thanks" included. The step button calls the same `onOpen` as a tap on the row, so the step
  // itself is not carried out from here.
  const step = event === 'helpful.action' ? textOf(payload.cta) : '';
  return (
    <div
      className={`capped-growth relative flex gap-12 rounded-16 border border-border p-14 transition-colors duration-220 ${isRead ? 'bg-surface' : 'bg-primary-soft'}`}
    >
      {!isRead && <span className="absolute inset-y-12 start-0 w-3 rounded-full bg-primary" />}
      <span className="relative self-start">
        <KindDisc icon={notificationKindIcon(event)} type={type} />
        {!isRead && (
          <span className="absolute end-0 top-0 size-11 rounded-full border-2 border-surface bg-primary">
            <span className="sr-only">{t('خوانده‌نشده', 'Unread', 'غير مقروء')}</span>
          </span>
        )}
      </span>
      <div className="whole-words">
        <p id={titleId} className={`line-clamp-2 text-body ${isRead ? 'font-medium' : 'font-bold'}`}>
          {title}
        </p>
        <p className="line-clamp-4 pt-2 text-caption whitespace-pre-line text-text-secondary">{body}</p>
        <p className="pt-6 text-label-small font-normal text-text-muted">
          {localizedDigits(timeOfDay(createdAt), language)}
        </p>
        {step && (
          <ActsOn value={titleId}>
            <div className="flex flex-wrap gap-8 pt-10">
              <AppButton label={step} onPress={onOpen} size="sm" />
              <AppButton label={t(...words.noThanks)} onPress={onDismiss} size="sm" variant="ghost" />
            </div>
          </ActsOn>
        )}
      </div>
    </div>
  );
}
