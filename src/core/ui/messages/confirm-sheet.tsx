// The one question before an important step.
import type { ReactNode } from 'react';
import { Text } from 'react-aria-components/Text';
import { words } from '#core/model/words.ts';
import { tr } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import type { IconName } from '../icons/icon.tsx';
import { AppSheetFrame } from './sheet-frame.tsx';
import { type SheetOptions, showAppSheet } from './sheets.ts';

export interface ConfirmSheetOptions {
  title: string;
  message?: ReactNode;
  confirmLabel: string;
  /** "Cancel" without it. */
  cancelLabel?: string;
  icon?: IconName;
  destructive?: boolean;
  until?: SheetOptions['until'];
}

/** The questions that wait for their answer. */
const asked = new Set<string>();

/**
 * The one question before an important step, `destructive` when it cannot be undone. True only when the person confirms.
 * What is asked again meanwhile, as by a second press on the way back, is not: the answer belongs to the first.
 */
export async function showConfirmSheet(options: ConfirmSheetOptions): Promise<boolean> {
  const { title } = options;
  if (asked.has(title)) return false;
  asked.add(title);
  try {
    return await askToConfirm(options);
  } finally {
    asked.delete(title);
  }
}

async function askToConfirm(options: ConfirmSheetOptions): Promise<boolean> {
  const { title, message, confirmLabel, icon, destructive, until } = options;
  const cancelLabel = options.cancelLabel ?? tr(...words.cancel);
  const confirmed = await showAppSheet<boolean>(
    (close) => (
      <AppSheetFrame title={title}>
        {/* Heard together with the title, before any answer is reached. */}
        {message && (
          <Text className="pb-20 text-body" elementType="div" slot="description">
            {message}
          </Text>
        )}
        <ButtonPair
          first={
            <AppButton
              label={confirmLabel}
              variant={destructive ? 'danger' : 'primary'}
              icon={icon}
              fullWidth
              onPress={() => close(true)}
            />
          }
          second={<AppButton label={cancelLabel} variant="ghost" fullWidth onPress={() => close(false)} />}
        />
      </AppSheetFrame>
    ),
    { role: 'alertdialog', until },
  );
  return confirmed === true;
}
