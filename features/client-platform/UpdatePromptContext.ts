import { createContext } from 'react';

/** Whether an update may be offered any moment; other prompts wait until it is false. */
export const UpdatePromptContext = createContext(true);
