// The buttons above a text that is being written.

import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import { insertBlock, type TextCommand, toggleCode, toggleLines, toggleMark } from '#core/model/markdown-editing.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { WithTooltip } from '../buttons/icon-label-button.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { type MarkdownEditor, placeholderWord, type UndoSteps } from './markdown-field.tsx';

/**
 * Each number also completes a command name, from "heading1" to "heading3", so a new level needs a
 * name in headingNames and a command in toggleLines.
 */
export type HeadingLevel = 1 | 2 | 3;

export interface MarkdownToolbarProps {
  /**
   * A function rather than the editor itself, so that the ref is read at the press and not while
   * rendering, when it may still be null.
   */
  editor: () => MarkdownEditor | null;
  /**
   * Comes from the field by way of useMarkdownEditor and decides whether undo and redo can be
   * pressed.
   */
  steps: UndoSteps;
  /**
   * The same function that the field calls for Ctrl+K, so both ways open one sheet.
   */
  onLink: () => void;
  /** Without it there is no button for pictures. */
  onImage?: (() => void) | undefined;
  /**
   * Buttons appear in the order given. At least one level is needed, because the first tool of a
   * group supplies its key.
   */
  headingLevels?: readonly HeadingLevel[];
}

/**
 * One button as data. A tool has either an icon or a label; when both are there the icon wins.
 */
interface Tool {
  /**
   * Tooltip, accessible name and React key at once, so it must differ from the others in its
   * group.
   */
  readonly name: string;
  readonly icon?: IconName;
  /** Stands in place of an icon. */
  readonly label?: string;
  readonly isDisabled?: boolean;
  /**
   * Takes no arguments: whatever a command needs is bound where the tool is listed.
   */
  readonly run: () => void;
}

/** Each has in it what stands on its button, so that it can be called by voice. */
const headingNames = (t: Texts): Readonly<Record<HeadingLevel, string>> => ({
  1: t('تیتر H۱ (بزرگ‌ترین)', 'Heading H1 (largest)', 'عنوان H١ (الأكبر)'),
  2: t('تیتر H۲', 'Heading H2', 'عنوان H٢'),
  3: t('تیتر H۳', 'Heading H3', 'عنوان H٣'),
});

export function MarkdownToolbar({ editor, steps, onLink, onImage, headingLevels = [2, 3] }: MarkdownToolbarProps) {
  const t = useTexts();
  const language = useLanguage();
  // The command is made at the press, not at rendering, so placeholderWord gives its word in the
  // language of that moment. Without an editor the press does nothing.
  const apply = (command: () => TextCommand) => () => editor()?.run(command());
  // Each inner list becomes a block of buttons, with a thin line before every block but the first.
  // The order here is the order on the screen.
  const groups: readonly (readonly Tool[])[] = [
    [
      { name: t('واگرد', 'Undo', 'تراجع'), icon: 'undo', isDisabled: !steps.canUndo, run: () => editor()?.undo() },
      { name: t('ازنو', 'Redo', 'إعادة'), icon: 'redo', isDisabled: !steps.canRedo, run: () => editor()?.redo() },
    ],
    headingLevels.map((level) => ({
      name: headingNames(t)[level],
      label: localizedDigits(`H${level}`, language),
      run: apply(() => toggleLines(`heading${level}`)),
    })),
    [
      {
        name: t('پررنگ (Ctrl+B)', 'Bold (Ctrl+B)', 'غامق (Ctrl+B)'),
        icon: 'format_bold',
        run: apply(() => toggleMark('**', placeholderWord())),
      },
      {
        name: t('کج (Ctrl+I)', 'Italic (Ctrl+I)', 'مائل (Ctrl+I)'),
        icon: 'format_italic',
        run: apply(() => toggleMark('_', placeholderWord())),
      },
    ],
    [
      {
        name: t('فهرست', 'Bulleted list', 'قائمة نقطية'),
        icon: 'format_list_bulleted',
        run: apply(() => toggleLines('bullet')),
      },
      {
        name: t('فهرست شماره‌دار', 'Numbered list', 'قائمة مرقمة'),
        icon: 'format_list_numbered',
        run: apply(() => toggleLines('numbered')),
      },
      { name: t('نقل‌قول', 'Quote', 'اقتباس'), icon: 'format_quote', run: apply(() => toggleLines('quote')) },
    ],
    [
      { name: t('لینک (Ctrl+K)', 'Link (Ctrl+K)', 'رابط (Ctrl+K)'), icon: 'link', run: onLink },
      ...(onImage ? [{ name: t('تصویر', 'Image', 'صورة'), icon: 'add_photo_alternate', run: onImage } as const] : []),
    ],
    [
      { name: t('کد', 'Code', 'شيفرة'), icon: 'code', run: apply(() => toggleCode(placeholderWord())) },
      { name: t('جداکننده', 'Divider', 'فاصل'), icon: 'horizontal_rule', run: apply(() => insertBlock('---')) },
    ],
  ];
  // The row scrolls sideways when it is too narrow; the buttons do not shrink, so they keep their
  // full size for a finger.
  return (
    <div
      aria-label={t('قالب متن', 'Text format', 'تنسيق النص')}
      className="no-scrollbar flex items-center overflow-x-auto overscroll-x-contain px-8"
      role="toolbar"
    >
      {groups.map((tools, place) => (
        <div className="flex items-center" key={tools[0]!.name}>
          {place > 0 && <span className="mx-4 h-22 w-1 shrink-0 bg-border" />}
          {tools.map((tool) => (
            <ToolButton key={tool.name} {...tool} />
          ))}
        </div>
      ))}
    </div>
  );
}

/**
 * Pressing must not take the focus from the text, or the selection that the command works on would
 * lose its keyboard. The name is given twice, as tooltip and as accessible name, since an icon
 * says nothing by itself.
 */
const ToolButton = ({ name, icon, label, isDisabled = false, run }: Tool) => (
  <WithTooltip label={name}>
    <Button
      aria-label={name}
      className="grid size-44 shrink-0 place-items-center rounded-12 text-label font-bold text-icon data-disabled:opacity-45 data-pressed:bg-surface-muted"
      isDisabled={isDisabled}
      onPress={run}
      // The keyboard of the phone stays with the text.
      preventFocusOnPress
    >
      {icon ? <Icon name={icon} size={20} /> : label}
    </Button>
  </WithTooltip>
);
