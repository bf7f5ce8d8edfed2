// Stands at the end of the choice that counts at present.
import { Icon } from '#core/ui/icons/icon.tsx';

export const PresentMark = () => <Icon className="text-primary" name="check" size={22} />;
