/*
 * Draws one person as a row: avatar and name, what the caller has to say about them, and the
 * client they use if it is known. Pressing the row opens the sheet with that person's activity.
 */
import type { ReactNode } from 'react';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, type ReadableColor, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { platformLook } from '../../logic/kinds.ts';
import type { Client } from '../../logic/reports.ts';
import { Row } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { clientText } from './client-text.ts';
import { showUserActivity } from './user-sheet.tsx';

export interface UserRowProps {
  /**
   * An empty id gives a row that can't be pressed, since the sheet is looked up by it.
   */
  userId: string;
  name: string;
  client: Client | null;
  detail?: ReactNode;
  trailing?: ReactNode;
  tone?: ReadableColor;
}

/** Somebody, with what they did; a tap shows all of it. */
export function UserRow({ userId, name, client, detail, trailing, tone = 'primary' }: UserRowProps) {
  const writing = useWriting();
  // The substitute serves the title and the avatar here. The sheet is handed the name as it came,
  // and words an empty one in its own way.
  const shown = name || writing.t('بی‌نام', 'No name', 'بلا اسم');
  return (
    <Row
      detail={
        <>
          {detail && <span className="block">{detail}</span>}
          {client && (
            <span className="flex items-center gap-4">
              <Icon name={platformLook(client.platform).icon} size={12} />
              {clientText(client, writing)}
            </span>
          )}
        </>
      }
      leading={
        <PersonAvatar background={tintOf(colorOf(tone))} foreground={readableColorOf(tone)} name={shown} radius={17} />
      }
      onPress={userId ? () => showUserActivity(userId, name) : undefined}
      title={shown}
      trailing={trailing}
    />
  );
}
