// A large file travels to the server in numbered chunks, inside a session that outlives a broken line.
import { flag, id, int, intMust, ints, record, text, textMust, textOr } from '../record.ts';

/** What opens a session; the server chooses the size of the chunks. */
export const UploadSessionStartRequest = record('UploadSessionStartRequest', {
  /** The record that the file belongs to, its kind, and the column that names the file. */
  objectId: id,
  objectType: textMust,
  objectColumn: textMust,
  fileName: textMust,
  fileType: textMust,
  fileSize: intMust,
  main: flag(true),
});
export type UploadSessionStartRequest = ReturnType<typeof UploadSessionStartRequest.read>;

export const UploadSession = record('UploadSession', {
  id,
  fileSize: intMust,
  chunkSize: intMust,
  totalChunks: intMust,
  /** The numbers of the chunks that the server has, and of those that it asks for again. */
  uploadedChunks: ints,
  uploadedBytes: int(),
  missingChunks: ints,
  status: textOr(''),
  completedAttachmentId: text,
});
export type UploadSession = ReturnType<typeof UploadSession.read>;

/** The answer to one chunk. */
const UploadChunkResult = record('UploadChunkResult', {
  sessionId: id,
  chunkNo: intMust,
  /** How many the server has by now. */
  uploadedChunks: intMust,
  totalChunks: intMust,
});
export type UploadChunkResult = ReturnType<typeof UploadChunkResult.read>;
