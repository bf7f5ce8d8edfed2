// What the sizes of a card are called, and their icons.
import type { HomeWidgetSize } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

export const sizeLooks: Readonly<Record<HomeWidgetSize, { readonly label: TextTriple; readonly icon: IconName }>> = {
  small: { label: ['کوچک', 'Small', 'صغير'], icon: 'crop_square' },
  medium: { label: ['متوسط', 'Medium', 'متوسط'], icon: 'crop_16_9' },
  large: { label: ['بزرگ', 'Large', 'كبير'], icon: 'crop_portrait' },
};
