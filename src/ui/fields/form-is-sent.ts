import { createContext } from 'react';

/** Whether the surrounding form is being sent. The form's submit button is busy then. */
export const FormIsSent = createContext(false);
