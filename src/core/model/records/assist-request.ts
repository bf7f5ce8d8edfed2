// What the office asks of the help with writing an announcement.
import { AnnouncementAssistKind, AnnouncementLength, AnnouncementTone } from '../enums/staff.ts';
import { among, anyText } from '../lenient-fields.ts';
import { record } from '../record.ts';

/**
 * Pairs the three closed choices with the defaults polish, neutral and medium, and takes the other
 * five members through one shared text reader. The type of the same name is whatever read returns.
 */
export const AssistRequest = record('AssistRequest', {
  kind: among(AnnouncementAssistKind, 'polish'),
  tone: among(AnnouncementTone, 'neutral'),
  length: among(AnnouncementLength, 'medium'),
  type: anyText,
  topic: anyText,
  points: anyText,
  title: anyText,
  text: anyText,
});
export type AssistRequest = ReturnType<typeof AssistRequest.read>;
